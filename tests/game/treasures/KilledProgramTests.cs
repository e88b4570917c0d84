namespace Skirmora.Tests;

/// <summary>The program may be killed at any moment between the end of a round and the last card in the treasure room.</summary>
public sealed class KilledProgramTests : PlayerTest
{
    /// <summary>Every version of the settings file that was on the disk at some moment.</summary>
    readonly HashSet<string> disks = [];

    string SettingsFile => Path.Combine(Folder, "settings.json");

    static MainUIController Menu => MainUIController.Instance!;

    /// <summary>Starts the program. Every chest holds just one ruby.</summary>
    void Open()
    {
        Boot();
        Pass(0.2);
        var tuning = Balancing.Instance;
        tuning.MetaChest!.ChestContents = [new() { ProductID = "Rubies", Type = RewardType.Rubies, Probability = 100, MinValue = 1, MaxValue = 2 }];
        (tuning.MinBonusCardProbIncPerPurchase, tuning.MaxBonusCardProbIncPerPurchase) = (0, 0);
        Pass(5);
    }

    static void FinishRound()
    {
        var match = GameController.Instance!;
        match.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        match.GamePoints = 3000;
        match.RegisterCollectedGold(20);
        match.SetPlayerRank(2);
        LeaderboardController.OnRoundFinished.Raise(Multiplayer.Client.LocalPlayer);
    }

    /// <summary>Lets time pass, and notes every state of the disk that a killed program could leave behind.</summary>
    void Live(double seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end; Pass(0.1))
        {
            Look();
            Settings.Flush();
            Look();
        }
    }

    void Look()
    {
        disks.Add(File.ReadAllText(SettingsFile));
        // If the game has saved twice since the last look, this file holds the first of the two states.
        disks.Add(File.ReadAllText(Path.Combine(Folder, "settings.previous.json")));
    }

    /// <summary>Opens all chests and buys one card.</summary>
    static void TakeAll(Action<double> live)
    {
        if (Menu.CurrentGameScreen != GameScreen.TreasureChamber)
            Menu.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
        live(4);
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        foreach (var slot in TreasureRoomController.SkillCardSlotStates.ToArray())
            if (slot.State == TreasureChestState.ReadyToOpen || slot.State == TreasureChestState.Locked && TreasureRoomController.SkillCardsPurchased == 0)
            {
                UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected.Raise(slot.SlotId);
                live(2.5);
            }
    }

    static (int Gold, int Rubies, int Level, int Xp, int Chests, int Bought) Own() => (CurrencyGold.Gold, CurrencyRuby.Rubies, Level.PlayerLevel, Level.CurrentXp,
        TreasureChestController.Instance!.TreasureChests.Count(chest => chest.State == TreasureChestState.Opened), TreasureRoomController.SkillCardsPurchased);

    [Fact]
    public void WhoeverIsCutOffAtAnyMomentHasTheSameInTheEnd()
    {
        Open();
        TreasureChestController.Instance!.RemoveAllChests();
        for (var i = 0; i < 2; i++)
            TreasureChestController.Instance.GetNewChest(add: true, isTutorialScoreRewardChest: false);
        FinishRound();
        // Saves once more, so that the file with the previous state is from after the round, too.
        Pass(0.1);
        SaveController.Instance!.Save();
        TakeAll(Live);
        var all = Own();
        // The card that was bought counts as a third opened chest.
        Assert.Equal((3, 1), (all.Chests, all.Bought));
        Assert.True(all.Level > 2);

        Assert.InRange(disks.Count, 6, 100);
        foreach (var disk in disks)
        {
            App.Restart();
            File.WriteAllText(SettingsFile, disk);
            Open();
            TakeAll(Pass);
            Assert.Equal(all, Own());
        }
    }
}
