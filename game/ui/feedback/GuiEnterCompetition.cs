namespace Skirmora.UI.Feedback;

/// <summary>Shows the player's progress in the competition. Players who have reached the goal can submit their result.</summary>
public sealed class GuiEnterCompetition : UIFeedbackPanelBase
{
    /// <summary>How many seconds to wait for the server's answer.</summary>
    const float Patience = 16;

    readonly Panel window = new() { Size = new(1100, 640) };
    readonly Label text = new() { Anchor = Spot.Top, Place = new(0, -86), Size = new(940, 170), FontSize = 34, Color = Tone.Ink, Wraps = true };
    readonly Image laurels = new("round/blue/normal")
    {
        Anchor = Spot.Top,
        Place = new(0, -96),
        Size = new(140, 140),
        Children = { new Image(Signs.Competition) { Stretch = new(0.66f), Place = new(0, 5) } },
    };
    readonly TextField emailText = new() { Place = new(0, 18), Size = new(760, 80), Limit = 254, Filter = static letter => !char.IsWhiteSpace(letter) };
    readonly TextField hashtagText = new() { Place = new(0, -74), Size = new(760, 80), Limit = 50, Filter = static letter => !char.IsWhiteSpace(letter) };
    readonly Label hint = new() { Place = new(0, -136), Size = new(940, 36), FontSize = 26, Color = Tone.Ink };

    // Two buttons, so that a second click on the first one isn't taken for a click on the other, which replaces it.
    readonly TextButton send = Answer(Cost.Money), okButton = Answer(Cost.Nothing);

    static CompetitionController? Competition => CompetitionController.Instance;

    static TextButton Answer(Cost cost) =>
        new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(360, 110), Confirms = true, Cost = cost };

    protected override Element ComposeWindow()
    {
        window.Title.Says("Panel.EnterCompetition");
        window.AddClose(ActionClose);
        (emailText.OnChange, hashtagText.OnChange) = (_ => OnValueChanged(), _ => OnValueChanged());
        (send.OnClick, okButton.OnClick) = (ActionSend, ActionClose);
        send.Caption.Says("Panel.EnterCompetition.Send");
        okButton.Caption.Says("Button.Ok");
        foreach (var part in (Element[])[laurels, text, emailText, hashtagText, hint, send, okButton])
            window.Children.Add(part);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        (emailText.Text, hashtagText.Text) = ("", "");
        (emailText.Placeholder, hashtagText.Placeholder) = (Texts.Get("Panel.EnterCompetition.Email"), Texts.Get("Panel.EnterCompetition.Hashtag"));
        Show("Panel.EnterCompetition.Privacy");
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        CancelAll();
        emailText.Text = "";
    }

    bool IsForm => Competition is { IsReached: true, HasEntered: false };

    void Show(string hintKey)
    {
        text.Text = Describe();
        // Without the form, there is room for larger text and the laurels.
        (text.FontSize, text.Place) = IsForm ? (34, new Vector2(0, -86)) : (42, new Vector2(0, -250));
        laurels.IsActiveSelf = okButton.IsActiveSelf = !IsForm;
        emailText.IsActiveSelf = hashtagText.IsActiveSelf = hint.IsActiveSelf = send.IsActiveSelf = IsForm;
        hint.Text = Texts.Get(hintKey);
        OnValueChanged();
    }

    static string Describe()
    {
        if (Competition is not { CurrentCompetitionType: not PlayerStatsType.None } competition)
            return Texts.Get("Panel.EnterCompetition.Over");
        var (type, goal) = (competition.CurrentCompetitionType, Balancing.Instance.CompetitionTarget);
        var taken = Helpers.GetTimeStringFromTimeSpan(competition.TimeTaken);
        return competition switch
        {
            { HasEntered: true } => Texts.Get("Panel.EnterCompetition.Entered", taken),
            { IsReached: true } => Texts.Get("Panel.EnterCompetition.Description", StatLine.Name(type), StatLine.Tell(type, goal), taken),
            _ => Texts.Get("Panel.EnterCompetition.NotFinished", StatLine.Name(type), TellTime(competition.TimeTaken),
                StatLine.Tell(type, goal - competition.Progress), StatLine.Tell(type, goal), TellTime(competition.TimeLeft)),
        };
    }

    /// <summary>Formats the time. If it is two days or more, only the days are shown.</summary>
    static string TellTime(TimeSpan time) =>
        time.TotalDays < 2 ? Helpers.GetTimeStringFromTimeSpan(time) : Texts.Get("Panel.EnterCompetition.Days", Math.Round(time.TotalDays));

    void OnValueChanged() => send.IsUsable = !IsPending(GiveUp) && emailText.Text.Contains('@') && hashtagText.Text.Trim('#') != "";

    /// <summary>Submits the result.</summary>
    public void ActionSend()
    {
        if (ServerCommunicationController.Instance is not { IsRegisteredOnServer: true })
        {
            Show("Panel.EnterCompetition.NoServer");
            return;
        }
        hint.Text = Texts.Get("Notice.Loading");
        After(Patience, GiveUp);
        OnValueChanged();
        Competition?.Enter(emailText.Text, "#" + hashtagText.Text.TrimStart('#'), isKept =>
        {
            Cancel(GiveUp);
            if (IsShown)
                Show(isKept ? "Panel.EnterCompetition.Privacy" : "Panel.EnterCompetition.Refused");
        });
    }

    void GiveUp() => Show("Panel.EnterCompetition.NoServer");
}
