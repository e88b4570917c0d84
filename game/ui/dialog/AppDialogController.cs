using System.Globalization;
using static Skirmora.Enums;

namespace Skirmora;

/// <summary>
/// Shows the dialogs that aren't part of the tutorial: the daily welcome, the question about saving online, and the request for a rating.
/// </summary>
public sealed class AppDialogController : Component
{
    const string LastWelcomeKey = "LastAppStartDialogTime", OtherVersionKey = "LastOtherVersionDialogTime", RatingKey = "ShownRatingDialogVersion";

    const float SecondsBeforeRating = 2;

    const int BattlesBeforeCloudSave = 5;

    public static AppDialogController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether one of this controller's dialogs is waiting for the player's answer.</summary>
    public bool IsAppDialogOpen { get; set; }

    /// <summary>
    /// Whether to ask if progress should be saved online: enough battles fought, and a server that the player hasn't decided about.
    /// </summary>
    public bool IsCloudSaveUnknown =>
        ServerCommunicationController.Instance is { IsRegisteredOnServer: true } && PlayerStats.Instance is { BattleCount: >= BattlesBeforeCloudSave }
        && !SaveController.IsCloudSaveDecided;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        IsAppDialogOpen = false;
        Hear(SkillPathAnimation.OnAnimationFlowFinished, HandleOnAnimationFlowFinished);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
    }

    /// <summary>Closes the dialog when the player moves to another screen. A request for a rating that hasn't come yet waits for the next upgrade.</summary>
    void HandleOnGameScreenChanged(GameScreen screen)
    {
        Cancel(ShowRatingStep1Dialog);
        if (IsAppDialogOpen)
            CharacterDialog.Instance?.CloseDialog();
    }

    /// <summary>Asks for a rating after an upgrade, when the player is in a good mood.</summary>
    void HandleOnAnimationFlowFinished() => After(SecondsBeforeRating, ShowRatingStep1Dialog);

    /// <summary>Welcomes the player or, on a server with a different version, says why there are only bots. Each happens once a day at most.</summary>
    /// <returns>Whether the player hadn't heard that today.</returns>
    public bool CheckToOpenWelcomeDialog()
    {
        var (key, speaker) = Multiplayer.IsOtherVersion ? (OtherVersionKey, DialogSpeaker.SoldierWorried) : (LastWelcomeKey, DialogSpeaker.SoldierHappy);
        if (long.TryParse(Settings.Text(key), CultureInfo.InvariantCulture, out var last)
            && !Helpers.IsTheNextDayOrLater(Time.Utc.ToLocalTime(), DateTime.FromBinary(last)))
            return false;
        Show(DialogOccasion.AppStart, speaker, DialogButtons.TapContinue);
        Note(key);
        return true;
    }

    /// <summary>Remembers that the player was welcomed today.</summary>
    public static void NoteWelcome() => Note(LastWelcomeKey);

    static void Note(string key) => Settings.SetText(key, Time.Utc.ToLocalTime().ToBinary().ToString(CultureInfo.InvariantCulture));

    /// <summary>Asks whether to save the player's progress on this server. Happens only once on each.</summary>
    public void ShowCloudSaveDialog()
    {
        Show(DialogOccasion.CloudSave, DialogSpeaker.SoldierHappy, DialogButtons.TwoButtons);
        // A player who doesn't answer hasn't allowed it.
        SaveController.Instance?.EnableCloudSave(false);
    }

    /// <summary>Asks how the player likes the game. Happens only once, and only if there is a page for ratings.</summary>
    public void ShowRatingStep1Dialog()
    {
        if (TutorialController.IsInTutorial || IsAppDialogOpen || Settings.Has(RatingKey) || !WebPage.IsPage(Balancing.Instance.UrlRatingPage))
            return;
        Show(DialogOccasion.RatingStep1, DialogSpeaker.SoldierHappy, DialogButtons.TwoButtons);
        Settings.SetText(RatingKey, Helpers.GetBundleVersion());
    }

    public void ShowRatingStep2Dialog() => Show(DialogOccasion.RatingStep2, DialogSpeaker.SoldierWorried, DialogButtons.TwoButtons);

    void Show(DialogOccasion occasion, DialogSpeaker speaker, DialogButtons buttons)
    {
        IsAppDialogOpen = true;
        CharacterDialog.Instance?.ShowAppDialog(CharacterDialog.NoIndex, occasion, speaker, buttons);
    }
}
