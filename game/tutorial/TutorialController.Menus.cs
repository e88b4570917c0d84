using static Skirmora.Enums;

namespace Skirmora;

// The part after the battle: the player opens the first chests and upgrades a card.
public sealed partial class TutorialController
{
    static MainUIController? Menu => MainUIController.Instance;

    IEnumerator<Wait> PlayMenus()
    {
        TutorialGuide.Ask(null);
        yield return ArriveAt(GameScreen.TreasureChamber);
        AskForChest();
        yield return Say(30, DialogSpeaker.SoldierNeutral);
        yield return Wait.For(Run(OpenChests()));

        TutorialGuide.Ask(static () => FindTab(TabType.SkillCard));
        yield return Say(301, DialogSpeaker.SoldierNeutral);
        yield return ArriveAt(GameScreen.SkillCardMenu);
        TutorialGuide.Ask(static () => FindMenu()?.FirstOwnCard, static () => FindMenu()?.Cards);
        yield return Say(302, DialogSpeaker.SoldierNeutral);
        yield return Wait.For(Run(ImproveCard()));
        // Offers notifications now, because the player has just seen that upgrades take time.
        if (RemoteNotificationController.Instance != null)
            yield return Ask(FeedbackScreen.AllowNotifications);
        yield return Say(304, DialogSpeaker.SoldierNeutral);
        Menu?.OpenScreen(GameScreen.MainScreen);
        yield return ArriveAt(GameScreen.MainScreen);
        // Only now, because this is about the battle button. Pressing it also closes the dialog.
        TutorialGuide.Ask(static () => Find<UIMainScreen>()?.BattleButton);
        yield return Say(LastDialog, DialogSpeaker.SoldierHappy);
        Finish();
        TutorialGuide.Free();
    }

    /// <summary>Waits until a screen is open and nothing covers it.</summary>
    Wait ArriveAt(GameScreen screen) => Wait.For(Run(Arrive(screen)));

    static IEnumerator<Wait> Arrive(GameScreen screen)
    {
        const float secondsOfPeace = 0.6f;
        for (var free = 0f; free < secondsOfPeace; free = IsAt(screen) ? free + Time.Delta : 0)
            yield return Wait.Frame;
    }

    static bool IsAt(GameScreen screen) =>
        Menu?.CurrentGameScreen == screen
        && GameController.Instance is not { IsUnpaid: true } && !UIUpgradeScreen.IsResultDue
        && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle }
        && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false }
        && CharacterDialog.Instance is { IsDialogOpen: false };

    IEnumerator<Wait> OpenChests()
    {
        var isExplained = false;
        AskForChest();
        while (!TreasureRoomController.IsAllCardsOpened() || UpgradesInputBlocker.IsBlocking)
        {
            var ready = TreasureRoomController.SkillCardSlotStates.Count(static slot => slot.State == TreasureChestState.ReadyToOpen);
            if (ready == 1 && !isExplained && !UpgradesInputBlocker.IsBlocking)
            {
                isExplained = true;
                yield return Say(300, DialogSpeaker.SoldierNeutral);
            }
            yield return Wait.Frame;
        }
        TutorialGuide.Ask(null);
    }

    static void AskForChest() => TutorialGuide.Ask(
        static () => Find<UITreasureSlotSkillCard>(static card => card.IsReady)?.Element, static () => Find<UiTreasureRoom>()?.Chests);

    /// <summary>Waits until the player has upgraded a card, and then puts the upgraded card into a slot for the next battle.</summary>
    IEnumerator<Wait> ImproveCard()
    {
        var (isDone, better) = (false, default(ActiveSkillData));
        void Note() => isDone = true;
        void NoteCard(ActiveSkillData old, ActiveSkillData card) => better = card;
        Hear(SkillCardController.OnUpgradeFinished, NoteCard);
        Hear(UISkillCardMenu.OnSkillCardFlyingAnimationFinished, Note);
        while (!isDone)
            yield return Wait.Frame;
        TutorialGuide.Ask(null);
        if (better != null)
            SkillCardController.Instance?.AddSkillToSelection(better);
    }

    static UISkillCardMenu? FindMenu() => Find<UISkillCardMenu>();

    static Element? FindTab(TabType tab) => Find<UITabButton>(button => button.TabType == tab)?.Element;

    /// <summary>The first visible widget of this type in the menu.</summary>
    static T? Find<T>(Func<T, bool>? isMeant = null) where T : Widget
    {
        var found = new List<T>();
        Menu?.Element.CollectInChildren(found);
        return found.Find(widget => widget.IsOn && isMeant?.Invoke(widget) != false);
    }
}
