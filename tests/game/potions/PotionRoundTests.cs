namespace Skirmora.Tests;

/// <summary>The potions that a player takes from the menu into a real battle.</summary>
public sealed class PotionRoundTests : PlayerTest
{
    public PotionRoundTests()
    {
        Arena.ReplaceMaps();
        Start();
        Pass(5);
    }

    static SwarmGroupController Own => SwarmGroupController.Instance!;

    static T Find<T>() where T : Widget => Canvas.Shown.SelectMany(canvas => Seen<T>(canvas)).First();

    [Fact]
    public void PotionsAreBoughtDrunkAndChosenForTheReturn()
    {
        foreach (var id in (string[])["109", "108", "105"])
            BuffController.Instance!.Purchase(id);
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        Assert.Equal(3, BuffController.Instance!.GetPlayerPotionInventoryList().Count);

        StartBattle();
        Input.Press(Key.Q);
        Input.Release(Key.Q);
        Pass(1);
        Click(Seen<UIPotionWheelItem>(Find<UIPotionWheel>().Element)[0].Element);
        Assert.Equal(109, Own.ActiveBuffId);
        Assert.False(Find<UIPotionWheel>().IsOpen);

        Assert.Equal(108, FallAndChoose());
        GUIController.Instance!.StartRespawn();
        Pass(5);
        Assert.Equal((108, 1), (Own.ActiveBuffId, BuffController.Instance.GetPlayerPotionInventoryList().Count));

        // A player who leaves instead of respawning starts the next battle without the potion.
        Assert.Equal(105, FallAndChoose());
        GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false);
        Pass(0.5);
        Assert.Equal(0, BuffController.Instance.SelectedBuffPotionId);
    }

    /// <summary>Three seconds after each contest, a row of emojis appears for two seconds.</summary>
    /// <param name="seconds">When the player opens the potions.</param>
    [Theory]
    [InlineData(2.5)]
    [InlineData(3.6)]
    public void EmojisDontCoverThePotions(double seconds)
    {
        StartBattle();
        LiveMissionController.OnLiveMissionFinished.Raise("SVEN", 3);
        Pass(seconds);
        // For example, because the army has just won a power-up.
        MainUIController.Instance!.HidePotionWheel();
        Pass(0.3);
        Assert.Equal(seconds > 3, Seen<UIEmojiReactionButton>(GUIController.Instance!.Element).Count > 0);
        MainUIController.Instance.ShowPotionWheel();
        Pass(1);
        Assert.Empty(Seen<UIEmojiReactionButton>(GUIController.Instance.Element));
    }

    [Fact]
    public void AGoatFromTheForgeCarriesASecondPowerUp()
    {
        UpgradeController.Instance!.GetUpgradeByID(UpgradeController.Goat)!.FinishUpgrade(isPermanent: true);
        BuffController.Instance!.AddPotionToInventory(114, 1);
        StartBattle();
        BuffController.Instance.UsePotionOfEffect(BuffEffect.BuffEffectType.PowerUpPowerStar);
        Assert.Equal(PowerUp.PowerUpType.PowerStar, Own.CurrentPowerUpManager.PowerUpType2);
    }

    /// <summary>The player's army falls, and the player chooses the first potion for the respawn.</summary>
    static int FallAndChoose()
    {
        Own.GetSwarms()[0].HitByRangeAttack(0, 10_000, SwarmController.HitByType.RangeAttack);
        Pass(6);
        Assert.Equal(0, Own.ActiveBuffId);
        var row = Find<ScrollRectSnap>();
        var pixel = row.Element.GetInParents<Canvas>()!.ToPixel(row.Element.PointAt(Spot.Middle) + new Vector2(122, 0));
        Input.Press(pixel);
        Input.Release(pixel);
        Pass(4);
        return BuffController.Instance!.SelectedBuffPotionId;
    }
}
