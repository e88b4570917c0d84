namespace Skirmora.UI;

// The battle button and the back key.
public sealed partial class MainUIController : IFrame
{
    /// <summary>So many battles after the tutorial nobody asks for a second card.</summary>
    const int FirstBattles = 3;

    /// <summary>Starts a battle, unless the player should see to something first.</summary>
    public void CheckAndStartBattle()
    {
        if (IsReadyForBattle())
            NetworkController.Instance?.StartBattle();
    }

    bool IsReadyForBattle()
    {
        if (SpecialOfferController.CheckToShowSpecialOfferAnnouncer())
            return false;
        if (CheckRepairAtSkillCardMenu && SkillCardController.Instance?.CheckForRepairEquipdSkills(onlySelected: true) is { } worn)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.AskForSkillRepair, worn, true);
        else if (FindMissingEquipment() is { } screen)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.NotFullyEquiped, screen);
        else
            return true;
        return false;
    }

    /// <summary>The screen where the player can get what an army lacks; none when it is complete or the player doesn't want to be asked.</summary>
    static GameScreen? FindMissingEquipment()
    {
        if (SkillCardController.Instance is not { } cards || !Settings.Bool("EquipCheckEnabled", missing: true))
            return null;
        if (!cards.HasEquipedSkills() && !IsArmedNewcomer(cards) && FindMissingCard(cards) is { } screen)
            return screen;
        return !HeroSkillController.IsHeroLogicUnlocked() || Player.Instance?.CurrentNation?.GetCurrentHero() != null ? null : GameScreen.Hero;
    }

    /// <summary>Who has just learnt to fight is ready with a single card.</summary>
    static bool IsArmedNewcomer(SkillCardController cards) =>
        PlayerStats.Instance is { BattleCount: < FirstBattles }
        && cards.GetCurrentSelectedSkillCards().Any(static card => card.SkillType != ActiveSkillType.None);

    /// <summary>Where there is a card for the empty slot: among the player's own, or in a chest.</summary>
    static GameScreen? FindMissingCard(SkillCardController cards) =>
        cards.GetAllSkillDatas().Values.Any(cards.CanAddSkill) ? GameScreen.SkillCardMenu
        : TreasureChestController.Instance is { } chests && chests.IsAnyChestReady() ? GameScreen.TreasureChamber
        : null;

    void IFrame.Frame()
    {
        if (Input.WentUp(Key.Escape) && MayGoBack())
            GoBack();
    }

    bool MayGoBack() =>
        !TutorialController.IsInTutorial
        && (Input.Answers == null || CharacterDialog.Instance is { IsDialogOpen: true })
        && !UpgradesInputBlocker.IsBlocking
        && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle }
        && UIFeedbackController.Instance
            is not { CurrentFeedbackScreen: FeedbackScreen.NoInternetConnection or FeedbackScreen.ConnectionLost or FeedbackScreen.ForceUpdate }
        && CurrentGameScreen
            is not (GameScreen.Leaderboard or GameScreen.ForgeVideoMiniGame or GameScreen.MapResult);

    void GoBack()
    {
        if (CharacterDialog.Instance is { IsDialogOpen: true } dialog)
            dialog.ActionBack();
        else if (CurrentGameScreen == GameScreen.Battle && Multiplayer.Client.Room.IsJoined)
        {
            if (UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.QuickEquipSkillCard } cards)
                cards.Find<UIQuickEquipActiveSkill>().ActionClose();
            else if (UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.ExitLiveGame } questions)
                questions.Find<UILeaveLiveGame>().ActionClose();
            else if (GuiGame.Instance is { InGameButtonsAvailable: true })
                GUIController.Instance?.ShowLeaveGame();
        }
        else if (UIFeedbackController.Instance?.FindNamelessOnTop() is { } window)
            window.ActionClose();
        else if (UIFeedbackController.Instance?.Find<UIMatchResultRewards>() is { IsOn: true } result && result.GoOnFromLeague())
            return;
        else if (UIFeedbackController.Instance is { CurrentFeedbackScreen: not FeedbackScreen.None } panels)
            panels.CloseAllFeedbackScreens();
        else if (CurrentGameScreen == GameScreen.MainScreen)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ExitGame);
        else if (screens.Values.Select(screen => screen.Panel).OfType<IScreen>().FirstOrDefault() is { } open)
            open.ActionClose();
        else if (SaveController.Instance is { SavegameLoaded: true })
            OpenScreen(GameScreen.MainScreen);
    }
}
