namespace Skirmora;

/// <summary>The treasure room in all states, and the windows after a match.</summary>
static class TreasureGallery
{
    public static void Fill()
    {
        AddResult("Match result", new()
        {
            Title = "Result.Won",
            Winner = "RAGNHILD",
            WinnersPoints = 2140,
            Place = 1,
            Points = 2140,
            Gold = 1105,
            Xp = 404,
            Before = new(0, 6, 0.2f),
            After = new(0, 6, 0.8f),
        });
        AddResult("Match result: new levels", new()
        {
            Winner = "RAGNHILD",
            WinnersPoints = 2005,
            Place = 2,
            Points = 1410,
            Gold = 640,
            Bounty = 50,
            Xp = 404,
            Before = new(0, 1, 0.3f),
            After = new(0, 3, 0.4f),
            LevelUps = [new() { Type = RewardType.Skill, ProductID = "1041" }, new() { Type = RewardType.Gold, RndValue = 120 }],
        });
        AddResult("Match lost", new()
        {
            Winner = "RAGNHILD",
            WinnersPoints = 1504,
            Place = 6,
            Points = 7,
            Gold = 4,
            Xp = 116,
            Before = new(0, 4, 0),
            After = new(0, 4, 0.3f),
        });
        AddResult("Match left", new() { Title = "Result.Left", Points = 212, Gold = 114, Xp = 21, Before = new(0, 4, 0), After = new(0, 4, 0.05f) });

        AddRoom("Treasure room: chests and a goal", chests: 3, ScreenGallery.ReachGoal);
        AddRoom("Treasure room: for sale", chests: 0);
        AddRoom("Treasure room: too dear", chests: 0, () => CurrencyGold.RemoveGold(CurrencyGold.Gold, SinkType.None));
        AddRoom("Treasure room: double cards", chests: 2, () => TreasureRoomController.SetDoubleCardMode(true));
        AddRoom("Treasure room: a chest opens", chests: 2, () => Press(0));
        AddRoom("Treasure room: a bonus card", chests: 0, () =>
        {
            Balancing.Instance.MinBonusCardProbIncPerPurchase = Balancing.Instance.MaxBonusCardProbIncPerPurchase = 1;
            Press(1);
        });
        AddRoom("Treasure room: all cards", chests: 0, () =>
        {
            CurrencyGold.AddGold(20000);
            TreasureRoomController.LoadValues(new() { ["VideoCardAvailable"] = false });
            TreasureRoomController.LoadAvailableChestsForUi();
            for (var slot = 0; slot < TreasureRoomController.NumberOfSkillcardSlots; slot++)
                Press(slot);
        });
        AddRoom("Treasure room: video card left", chests: 0, () =>
        {
            CurrencyGold.AddGold(20000);
            for (var slot = 1; slot < TreasureRoomController.NumberOfSkillcardSlots; slot++)
                Press(slot);
        });
        ScreenGallery.Add("Treasure room: an invitation", static () =>
        {
            var invitation = new GuiInvitation();
            return new Canvas { Order = 10, Children = { new UIUpgradeScreen(), new UiCurrencyBar(), invitation }, Components = { ScreenGallery.Invite(invitation, isOnTab: true) } };
        });
        FeedbackGallery.Add("A chest for a video", panels => panels.OpenFeedbackScreen(FeedbackScreen.VideoChestResult, Balancing.Instance.ChestVideo));
        FeedbackGallery.Add("A chest for the first login", panels =>
            panels.OpenFeedbackScreen(FeedbackScreen.VideoChestResult, DailyRewardController.Pack(RewardType.Gold, 1000), "PreOfferwall.FacebookConnect.Gift"));
        FeedbackGallery.Add("A chest with globes", panels => panels.OpenFeedbackScreen(FeedbackScreen.VideoChestResult, DailyRewardController.Pack(RewardType.Globes, 2)));
        FeedbackGallery.Add("Single or double cards", panels => panels.OpenFeedbackScreen(FeedbackScreen.ChooseCardMode));
    }

    static void AddResult(string name, MatchOutcome outcome) =>
        FeedbackGallery.Add(name, panels => panels.OpenFeedbackScreen(FeedbackScreen.ScoreReward, outcome));

    static void Press(int slot)
    {
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected.Raise(slot);
    }

    /// <param name="begin">What the player does first in the room.</param>
    static void AddRoom(string name, int chests, Action? begin = null) => ScreenGallery.Add(name, () =>
    {
        var screen = new UIUpgradeScreen();
        var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            var store = TreasureChestController.Instance!;
            store.RemoveAllChests();
            for (var i = 0; i < chests; i++)
                store.GetNewChest(add: true, isTutorialScoreRewardChest: false);
            TreasureRoomController.LoadAvailableChestsForUi();
            begin?.Invoke();
        });
        return new Canvas { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { cue } };
    });
}
