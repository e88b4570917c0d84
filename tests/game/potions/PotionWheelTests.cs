namespace Skirmora.Tests;

public sealed class PotionWheelTests : HudTest
{
    readonly UIPotionWheel wheel = new();

    static BuffController Potions => BuffController.Instance!;

    /// <summary>Opens the wheel, and returns the potions that can be drunk now.</summary>
    string[] Open(params int[] held)
    {
        foreach (var id in held)
            Potions.AddPotionToInventory(id, 1);
        MainUIController.OnPotionWheelVisibilityChanged.Raise(true);
        Pass(0.6);
        return [.. Items.Where(static item => ((Button)item.Element).IsUsable).Select(static item => Read(item)[^1])];
    }

    List<UIPotionWheelItem> Items
    {
        get
        {
            var items = new List<UIPotionWheelItem>();
            wheel.Element.CollectInChildren(items);
            return items;
        }
    }

    [Fact]
    public void APressOnAPotionLetsTheArmyDrinkIt()
    {
        Begin();
        var canvas = Show(wheel);
        Assert.Empty(Open());
        Assert.Contains(Texts.Get("PotionWheel.Empty"), Read(wheel));
        Assert.Equal([Texts.Get("Buff.Attack"), Texts.Get("Buff.Speed"), Texts.Get("Buff.PowerUpScan")], Open(109, 105, 105, 110));
        Assert.Equal(["2", Texts.Get("Buff.Speed")], Read(Items[2]));

        var pixel = canvas.ToPixel(Items[0].Element.PointAt(Spot.Middle));
        Input.Press(pixel);
        Input.Release(pixel);
        Pass(0.5);
        Assert.Equal((109, false), (Own.ActiveBuffId, Potions.HasPotion(109)));
        Assert.Equal(["0", Texts.Get("PotionWheel.AtWork")], Read(Items[0]));
        Assert.Contains("+20%", Read(wheel));
        // Only one potion can be active at a time.
        Assert.Empty(Open());
        Pass(5);
        Assert.Equal(2, Open().Length);

        LeaderboardController.OnRoundFinished.Raise(Multiplayer.Client.LocalPlayer);
        Pass(0.5);
        Assert.Empty(Read(wheel));
    }
}
