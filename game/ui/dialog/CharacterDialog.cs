using static Skirmora.Enums;

namespace Skirmora.UI;

/// <summary>The box in which the game's characters speak to the player. The first tap completes the text, the second one continues.</summary>
public sealed partial class CharacterDialog : Widget
{
    const float TextTweenDuration = 1.5f, SecondsBeforeText = 0.5f;

    /// <summary>A reading speed that every player can manage, in letters per second.</summary>
    const float ReadingSpeed = 20;

    /// <summary>The dialog about a failed name change. Unlike the tutorials' dialogs, it can be shown at any time.</summary>
    public const int NameNotSet = 1;

    /// <summary>The index of all other dialogs outside the tutorials.</summary>
    public const int NoIndex = -1;

    bool isDialogTextAnimationComplete;
    int dialogClickCounter;
    DialogSpeaker currentSpeaker;
    DialogOccasion currentTrigger;
    DialogButtons currentDialogLayout;
    string descText = "";

    /// <summary>Raised when a dialog opens, before its text appears, with the dialog's index.</summary>
    public static Signal<int> OnTutorialDialogOpened { get; } = new();

    /// <summary>Raised when a dialog is closed, with its index.</summary>
    public static Signal<int> OnTutorialDialogClosed { get; } = new();

    public static CharacterDialog? Instance { get => field.OrNone(); private set; }

    public bool IsDialogOpen => dialog.IsActive;

    public int CurrentDialogIndex { get; set; }

    /// <summary>How many stars the player has given the game; 0 for none yet.</summary>
    public int CurrentRating { get; private set; }

    /// <summary>Whether the dialog continues by itself, without a tap.</summary>
    bool IsRemark => currentTrigger == DialogOccasion.Tutorial && TutorialController.IsRemark(CurrentDialogIndex);

    static bool IsInAnyTutorial => TutorialController.IsInTutorial || TutorialController.Instance is { IsPlayingHeroTutorial: true };

    protected override void Created() => Instance = this;

    public void ShowTutorialDialog(int dialogIndex, DialogSpeaker character, DialogButtons layout) =>
        ShowDialog(dialogIndex, character, DialogOccasion.Tutorial, DialogButtons.TwoButtons);

    public void ShowAppDialog(int dialogIndex, DialogOccasion trigger, DialogSpeaker character, DialogButtons layout) =>
        ShowDialog(dialogIndex, character, trigger, layout);

    /// <summary>Repeats the last dialog.</summary>
    public void Repeat() => ShowDialog(CurrentDialogIndex, currentSpeaker, currentTrigger, currentDialogLayout);

    void ShowDialog(int dialogIndex, DialogSpeaker character, DialogOccasion trigger, DialogButtons layout)
    {
        if (dialogIndex is not (NameNotSet or NoIndex) && !IsInAnyTutorial)
            return;
        Log.Debug($"ShowDialog({dialogIndex}, {character}, {trigger}, {layout}), TutorialStep: {TutorialController.Step}");
        (CurrentDialogIndex, currentSpeaker, currentTrigger, currentDialogLayout) = (dialogIndex, character, trigger, layout);
        (isDialogTextAnimationComplete, dialogClickCounter) = (false, 0);
        PlaceButtons(isAnswerable: false);
        HaltArmy();
        Introduce(character);
        OnTutorialDialogOpened.Raise(CurrentDialogIndex);
        Cancel(ShowText);
        Cancel(CloseDialog);
        After(SecondsBeforeText, ShowText);
    }

    /// <summary>Stops the army, because the player can't lead it during a dialog. In some dialogs, it keeps moving to its current destination.</summary>
    void HaltArmy()
    {
        if (CurrentDialogIndex is not (>= 4 and <= 7) && SwarmGroupController.Instance is { } army)
            army.MoveToSwarmCenter(army.GetGroupCenter() + Vector3.UnitX);
    }

    void ShowText()
    {
        descText = Texts.Get(FindTextKey()).Replace("[PlayerName]", Player.Instance?.PlayerName).Replace("[Server]", ServerCommunicationController.ServerName);
        (description.Text, description.Typed) = (descText, 0);
        description.Tween(0, 1, TextTweenDuration, share => description.Typed = share).Eased(Ease.Linear).OnEnd(HandleOnTextComplete);
    }

    string FindTextKey() => currentTrigger switch
    {
        DialogOccasion.Tutorial => $"Tutorial.{CurrentDialogIndex}.Description",
        DialogOccasion.AppStart when Multiplayer.IsOtherVersion => "Online.OtherVersion",
        DialogOccasion.AppStart => $"AppDialog.{currentTrigger}.Description{Dice.Effects.Int(1, Welcomes + 1)}",
        DialogOccasion.Notification or DialogOccasion.NameChange => $"AppDialog.{currentTrigger}.Description{CurrentDialogIndex}",
        _ => $"AppDialog.{currentTrigger}.Description",
    };

    void HandleOnTextComplete()
    {
        isDialogTextAnimationComplete = true;
        PlaceButtons(isAnswerable: !IsRemark);
        if (IsRemark)
            After(descText.Length / ReadingSpeed, CloseDialog);
    }

    /// <summary>Handles a tap anywhere: completes the text or, if it is complete, continues.</summary>
    public void ActionCloseDialog()
    {
        var isRead = isDialogTextAnimationComplete || dialogClickCounter == 1;
        description.StopTweens();
        if (!isRead)
        {
            if (IsPending(ShowText))
            {
                Cancel(ShowText);
                ShowText();
                description.StopTweens();
            }
            dialogClickCounter = 1;
            description.Typed = 1;
            HandleOnTextComplete();
            return;
        }
        (isDialogTextAnimationComplete, dialogClickCounter) = (false, 0);
        CloseDialog();
    }

    /// <summary>Ends the dialog and hides the box. In a tutorial, the box stays visible until the tutorial hides it.</summary>
    public void CloseDialog()
    {
        Cancel(CloseDialog);
        if (!IsDialogOpen)
            return;
        AppDialogController.Instance?.IsAppDialogOpen = false;
        if (IsInAnyTutorial)
            OnTutorialDialogClosed.Raise(CurrentDialogIndex);
        else
            HideDialog();
    }

    public void HideDialog()
    {
        Cancel(ShowText);
        Cancel(CloseDialog);
        description.StopTweens();
        dialog.IsActiveSelf = false;
    }

    /// <summary>Handles the back key: answers "no" to a question, and closes any other dialog.</summary>
    public void ActionBack()
    {
        // In a tutorial, answering "no" would open the window for skipping the whole tutorial.
        if (currentTrigger == DialogOccasion.Tutorial)
            ActionCloseDialog();
        else if (currentDialogLayout == DialogButtons.TwoButtons)
            ActionReject();
        else
            CloseDialog();
    }
}
