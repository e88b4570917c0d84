namespace Skirmora.UI;

// The battle button and the back key.
public sealed partial class MainUIController : IFrame
{
    /// <summary>How many battles a newcomer can start with a single card, without being asked to get a second one.</summary>
    const int FirstBattles = 3;

    /// <summary>Starts a battle, unless the player should take care of something first.</summary>
    public void CheckAndStartBattle()
    {
        if (IsReadyForBattle())
            NetworkController.Instance?.StartBattle();
    }

    bool IsReadyForBattle()
    {
        if (SaveController.Instance?.AskWhichToKeep() == true)
        {
            // Any other screen would still show what was there before the choice.
            OpenScreen(GameScreen.MainScreen);
            return false;
        }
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

    /// <summary>
    /// The screen where the player can get what the army lacks. Null if it lacks nothing, or if the player doesn't want to be asked.
    /// </summary>
    static GameScreen? FindMissingEquipment()
    {
        if (SkillCardController.Instance is not { } cards || !Settings.Bool("EquipCheckEnabled", missing: true))
            return null;
        if (!cards.HasEquipedSkills() && !IsArmedNewcomer(cards) && FindMissingCard(cards) is { } screen)
            return screen;
        return !HeroSkillController.IsHeroLogicUnlocked() || Player.Instance?.CurrentNation?.GetCurrentHero() != null ? null : GameScreen.Hero;
    }

    /// <summary>Whether the player is a newcomer with at least one card, which is enough for the first battles.</summary>
    static bool IsArmedNewcomer(SkillCardController cards) =>
        PlayerStats.Instance is { BattleCount: < FirstBattles }
        && cards.GetCurrentSelectedSkillCards().Any(static card => card.SkillType != ActiveSkillType.None);

    /// <summary>
    /// The screen where the player can get a card for the empty slot: the player's cards or, if none fits, the chests. Null if neither has one.
    /// </summary>
    static GameScreen? FindMissingCard(SkillCardController cards) =>
        cards.GetAllSkillDatas().Values.Any(cards.CanAddSkill) ? GameScreen.SkillCardMenu
        : TreasureChestController.Instance is { } chests && chests.IsAnyChestReady() ? GameScreen.TreasureChamber
        : null;

    void IFrame.Frame()
    {
        if (!Input.WentUp(Key.Escape))
            return;
        if (MayGoBack())
            GoBack();
        else if (LogoAnimationCanvas.Instance is { CurrentLogoAnimationState: LogoAnimationCanvas.LogoAnimationState.Waiting })
            NetworkController.Instance?.StopWaiting();
    }

    bool MayGoBack() =>
        !TutorialController.IsInTutorial
        && (Input.Answers == null || CharacterDialog.Instance is { IsDialogOpen: true })
        && !UpgradesInputBlocker.IsBlocking
        && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle }
        && CurrentGameScreen
            is not (GameScreen.Leaderboard or GameScreen.ForgeVideoMiniGame or GameScreen.MapResult);

    void GoBack()
    {
        if (CutsceneController.Instance is { IsPlaying: true } cutscene)
            cutscene.Skip();
        else if (CharacterDialog.Instance is { IsDialogOpen: true } dialog)
            dialog.ActionBack();
        else if (UIFeedbackController.Instance?.Topmost is { } window)
            window.ActionBack();
        else if (CurrentGameScreen == GameScreen.Battle && Multiplayer.Client.Room.IsJoined)
            GuiGame.Instance?.Leave();
        else if (CurrentGameScreen == GameScreen.MainScreen)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ExitGame);
        else if (screens.Values.Select(screen => screen.Panel).OfType<IScreen>().FirstOrDefault() is { } open)
            open.ActionClose();
        else if (SaveController.Instance is { SavegameLoaded: true })
            OpenScreen(GameScreen.MainScreen);
    }
}
