namespace Skirmora.UI;

/// <summary>
/// All pop-up windows, each with the value that opens it and, in a comment, the parameters that it needs. Windows with the value None are
/// opened with <see cref="UIFeedbackController.Show{T}"/>. Values of <see cref="FeedbackScreen"/> that aren't listed have no window yet.
/// </summary>
public static class FeedbackPanels
{
    public static readonly (FeedbackScreen Screen, Func<UIFeedbackPanelBase> Make)[] All =
    [
        (FeedbackScreen.PlayerName, () => new GuiPlayerName()),
        (FeedbackScreen.ExitGame, () => new UIExitGame()),
        (FeedbackScreen.ExitLiveGame, () => new UILeaveLiveGame()),
        (FeedbackScreen.ConnectionLost, () => new UIConnectionLost()),
        (FeedbackScreen.NoInternetConnection, () => new UINoInternetConnection()), // optionally, the keys of another text and title
        (FeedbackScreen.NotEnoughCurrency, () => new UINotEnoughCurrency()), // the missing Reward
        (FeedbackScreen.ExchangeGlobes, () => new UIExchangeToMana()), // a Reward with the number of globes needed
        (FeedbackScreen.NotFullyEquiped, () => new UINotFullyEquiped()), // the GameScreen where the player can get what is missing
        (FeedbackScreen.AskForSkillRepair, () => new UIAskForRepair()), // the ActiveSkillData, and whether a battle follows
        (FeedbackScreen.GambleOrUseSkillCard, () => new UIUseRepairUpgradeSkillCard()), // the ActiveSkillData
        (FeedbackScreen.QuickEquipSkillCard, () => new UIQuickEquipActiveSkill()), // the number of the card's slot
        (FeedbackScreen.ChooseCardMode, () => new UIChooseCardMode()),
        (FeedbackScreen.ScoreReward, () => new UIMatchResultRewards()), // the MatchOutcome
        (FeedbackScreen.VideoChestResult, () => new UIVideoRewardResult()), // the ChestOffer
        (FeedbackScreen.ChestPreview, () => new GuiChestPreview()), // the ChestOffer
        (FeedbackScreen.IABPackagePurchase, () => new UIInappPackageInfo()), // the IABItem or DailyOffer
        (FeedbackScreen.IABSalePackage, () => new GuiPanelInappSale()), // the ActiveSale
        (FeedbackScreen.None, () => new UITestStore()),
        (FeedbackScreen.ShopBought, () => new UIShopBoughtFeedback()), // the IABItem
        (FeedbackScreen.ShopError, () => new UIShopError()),
        (FeedbackScreen.DailyReward, () => new GuiDailyRewardPanel()),
        (FeedbackScreen.SpecialOfferAnnouncer, () => new UISpecialOfferAnouncer()), // the SpecialOffer
        (FeedbackScreen.ForgeOfferRentedSkills, () => new UIForgeOfferRentedSkills()),
        (FeedbackScreen.ReplaceHero, () => new UIReplaceHero()), // the Hero who should lead
        (FeedbackScreen.ForceUpdate, () => new UIForceUpdate()),
        (FeedbackScreen.OverrideWithCloudSave, () => new UIOverrideSaveFeedback()), // the SaveGame from the other machine
        (FeedbackScreen.EnterCompetition, () => new GuiEnterCompetition()),
        (FeedbackScreen.AllowNotifications, () => new UIAllowNotifications()),
        (FeedbackScreen.FacebookLogin, () => new UIFacebookLogin()),
        (FeedbackScreen.ChestResult, () => new UIQuestChest()), // the ChestOffer that was bought
        (FeedbackScreen.None, () => new UISkipTutorial()),
        (FeedbackScreen.None, () => new UIRegionLock()),
        (FeedbackScreen.None, () => new UIOnlineLanguage()),
        (FeedbackScreen.None, () => new UILevelUpNation()),
        (FeedbackScreen.None, () => new UILevelUpHero()),
        (FeedbackScreen.LeagueApplicationVerification, () => new UILeagueApplicationVerification()),
        (FeedbackScreen.LeagueJoinFailure, () => new UILeagueJoinFailure()),
        (FeedbackScreen.LeagueJoinTeam, () => new UILeagueJoinTeam()), // the LeagueTeam
        (FeedbackScreen.LeagueInviteProcessing, () => new UILeagueInviteProcessing()),
        (FeedbackScreen.LeagueIntroductionWM, () => new UIWelcomeModuleLeagueIntroduction()),
        (FeedbackScreen.LeagueResultsKnownWM, () => new UIWelcomeModuleLeagueResultsKnown()),
        (FeedbackScreen.None, () => new UILeagueWelcome()),
        (FeedbackScreen.None, () => new UIDeleteFriend()),
        (FeedbackScreen.None, () => new UIServerMessage()),
        (FeedbackScreen.None, () => new UIFriendsBattleOver()),
        (FeedbackScreen.None, () => new UIPlaysElsewhere()),
        (FeedbackScreen.None, () => new UILogout()),
        (FeedbackScreen.None, () => new UIFilm()),
        (FeedbackScreen.None, () => new UIRentalReady()),
        (FeedbackScreen.None, () => new UINoBrowser()),
        (FeedbackScreen.None, () => new UINothingSaved()),

        // Only the gallery opens these.
        (FeedbackScreen.WelcomeGift, () => new UIWelcomeGift()),
        (FeedbackScreen.ChangeLog, () => new UIChangeLogFeedback()),
        (FeedbackScreen.None, () => new UICreateOwnRoom()),
        (FeedbackScreen.None, () => new UIFacebookConnect()),
        (FeedbackScreen.None, () => new UINotConnectedToFacebook()),
    ];

    /// <summary>Whether there is a window for this value.</summary>
    public static bool Have(FeedbackScreen screen) => Array.Exists(All, known => known.Screen == screen);
}
