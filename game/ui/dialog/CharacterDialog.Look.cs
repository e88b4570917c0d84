using static Skirmora.Enums;

namespace Skirmora.UI;

// The layout of the dialog box: the speaker stands on the sheet with the text.
public sealed partial class CharacterDialog
{
    /// <summary>The number of different welcome texts.</summary>
    const int Welcomes = 5;

    /// <summary>The height of the box, usually and for the longest text.</summary>
    const float Height = 250, HeightOfWarning = 320;

    /// <summary>The dialogs about buttons at the lower edge of the screen, which the dialog box mustn't cover.</summary>
    static readonly int[] AboutLowerEdge = [303, TutorialController.LastDialog];

    readonly Element dialog = new("dialog") { Stretch = Vector2.One, IsActiveSelf = false };
    readonly Button dialogButton = new() { Stretch = Vector2.One, Size = new(40), Color = Tone.Veil.WithAlpha(0.4f) };
    readonly TallStage stage = new(1.2f) { Stretch = Vector2.One };
    readonly Image words = new("bubble");
    readonly BigFigure speaker = new() { Anchor = Spot.BottomLeft, Place = new(150, 60) };
    readonly Caption speakerName = new("", 38) { Stretch = Vector2.One, Size = new(-110, -30), Place = new(0, 7), IsPlain = true };
    readonly Label description = new()
    {
        Stretch = Vector2.One,
        // The buttons cover more of the lower edge than the ribbon does of the upper one.
        Size = new(-350, -122),
        Place = new(130, 13),
        FontSize = 42,
        Color = Tone.Ink,
        Wraps = true,
        Align = Spot.Left,
    };
    readonly TextButton buttonReject = new("red"), buttonContinue = new("green") { Confirms = true };

    /// <summary>An arrow that shows that a tap continues the dialog. Only visible if there is no question.</summary>
    readonly Image more = new("mark/right") { Anchor = Spot.BottomRight, Size = new(64, 64) };

    readonly Grid ratingStars = new() { Anchor = Spot.BottomLeft, Align = Spot.Left, Place = new(300, 40), Spacing = new(4, 0) };
    readonly Button[] stars;

    public CharacterDialog()
    {
        dialogButton.OnClick = ActionCloseDialog;
        buttonReject.OnClick = ActionReject;
        buttonContinue.OnClick = ActionAccept;
        Action[] ratings = [ActionOnStar1Click, ActionOnStar2Click, ActionOnStar3Click, ActionOnStar4Click, ActionOnStar5Click];
        stars = [.. ratings.Select(rate => new Button { Picture = Pictures.Find("star/empty"), Size = new(60, 60), OnClick = rate })];
        foreach (var star in stars)
            ratingStars.Children.Add(star);
    }

    protected override Element Compose()
    {
        words.Children.Add(description);
        words.Children.Add(ratingStars);
        words.Children.Add(more);
        words.Children.Add(new Image("ribbon/blue")
        {
            Anchor = Spot.TopLeft,
            Pivot = Spot.Left,
            Place = new(250, 0),
            Size = new(600, 100),
            Children = { speakerName },
        });
        words.Children.Add(new Grid
        {
            Anchor = Spot.BottomRight,
            Align = Spot.Right,
            Place = new(-30, 0),
            Spacing = new(24, 0),
            Children = { buttonReject, buttonContinue },
        });
        foreach (var button in (Button[])[buttonReject, buttonContinue])
            button.Size = new(300, 96);
        words.Children.Add(speaker);
        dialog.Children.Add(dialogButton);
        stage.Children.Add(words);
        dialog.Children.Add(stage);
        return new Canvas("Dialog") { Order = 60, Components = { new AppDialogController() }, Children = { dialog } };
    }

    void Introduce(DialogSpeaker character)
    {
        var part = DialogPart.Of(character);
        // The box moves to the top if the dialog is about something at the lower edge.
        var isAbove = currentTrigger == DialogOccasion.Tutorial && AboutLowerEdge.Contains(CurrentDialogIndex)
            || UIFeedbackController.Instance?.Topmost is UIQuickEquipActiveSkill;
        stage.Anchor = words.Anchor = isAbove ? Spot.Top : Spot.Bottom;
        words.Place = new(0, isAbove ? -120 : 52);
        words.Size = new(1300, currentTrigger == DialogOccasion.CloudSave ? HeightOfWarning : Height);
        description.StopTweens();
        description.Text = "";
        dialog.IsActiveSelf = true;
        part.ShowOn(speaker);
        speaker.PopUp();
        speakerName.Text = part.Title.ToUpperInvariant();
        if (part.Sound is { } sound)
            AudioLocator.GetAudio().PlaySound(sound);
    }

    /// <summary>Closes the dialog if the player presses the control that it is about.</summary>
    void GoOnWithThing()
    {
        if (TutorialGuide.TakesPress())
            ActionCloseDialog();
    }

    /// <param name="isAnswerable">Whether the player can answer now.</param>
    void PlaceButtons(bool isAnswerable)
    {
        var isRating = currentTrigger is DialogOccasion.RatingStep1 or DialogOccasion.RatingStep2;
        var isQuestion = currentDialogLayout == DialogButtons.TwoButtons;
        var canSkip = Balancing.Instance.TutorialSkipEnabled && CurrentDialogIndex != TutorialController.LastDialog;
        var canReject = isQuestion && (currentTrigger != DialogOccasion.Tutorial || canSkip);
        dialogButton.OnClick = isRating ? null : !(isAnswerable && isQuestion) ? ActionCloseDialog : currentTrigger == DialogOccasion.Tutorial ? GoOnWithThing : null;
        buttonReject.IsActiveSelf = canReject && isAnswerable;
        buttonContinue.IsActiveSelf = isAnswerable;
        ratingStars.IsActiveSelf = isAnswerable && isRating;
        ShowMore(isDialogTextAnimationComplete && !isAnswerable);
        buttonReject.Caption.Text = Texts.Get(currentTrigger == DialogOccasion.Tutorial ? "Button.Tutorial.Skip" : "Button.Later");
        buttonContinue.Caption.Text = Texts.Get(isRating ? "Button.Rate" : currentTrigger == DialogOccasion.CloudSave ? "Button.Allow" : "Button.Continue");
    }

    void ShowMore(bool isShown)
    {
        more.StopTweens();
        (more.IsActiveSelf, more.Place) = (isShown, new(-40, 22));
        if (isShown)
            more.MoveTo(new Vector2(-26, 22), 0.45f).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
    }
}
