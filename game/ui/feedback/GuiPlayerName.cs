namespace Skirmora;

/// <summary>Asks for the player's name. If there is a game server, it has to accept the name first.</summary>
public sealed class GuiPlayerName : UIFeedbackPanelBase
{
    const string AskedKey = "WasAskedForName";

    /// <summary>How many seconds to wait for the server's answer.</summary>
    const float LongestWait = 15;

    readonly TextField field = new() { Place = new(0, -6), Size = new(560, 96), Limit = NameRule.Longest, Rewrite = NameRule.Clean, KeepsFocus = true };
    readonly Label hint = new() { Place = new(0, -84), Size = new(800, 44), FontSize = 28, Color = Tone.Ink };
    Button okButton = null!, cancelButton = null!;

    /// <summary>
    /// The name that the server was asked to accept. Kept after the timeout, because a late answer still counts; cleared when the player types
    /// another name.
    /// </summary>
    string sent = "";

    /// <summary>Whether the player has no name yet and was never asked for one.</summary>
    public static bool IsWanted => !Settings.Bool(AskedKey) && Player.Instance is { HasDefaultName: true };

    bool IsWaiting => IsPending(GiveUpWaiting);

    /// <summary>The name that the player chose earlier; empty if none. It is kept if the player types nothing.</summary>
    static string KnownName => Player.Instance is { HasDefaultName: false } player ? player.PlayerName : "";

    protected override Element ComposeWindow()
    {
        (field.Label.Font, field.Label.FontSize, field.Hint.FontSize) = (Font.Title, 54, 40);
        (field.OnSubmit, field.OnCancel, field.OnChange) = (Submit, ActionCancel, OnValueChanged);
        var window = new Panel { Size = new(1000, 560) };
        window.Title.Says("Panel.Name");
        window.Children.Add(new Label { Place = new(0, 106), Size = new(840, 60), FontSize = 40, Color = Tone.Ink }.Says("Panel.Name.Text"));
        window.Children.Add(field);
        window.Children.Add(hint);
        cancelButton = Answer("red", "Button.Cancel", ActionCancel);
        okButton = Answer("green", "Button.Ok", () => Submit(field.Text));
        window.Children.Add(new Grid
        {
            Anchor = Spot.Bottom,
            Align = Spot.Bottom,
            Place = new(0, Panel.Foot),
            Spacing = new(40, 0),
            Children = { cancelButton, okButton },
        });
        return window;
    }

    static TextButton Answer(string color, string key, Action answer)
    {
        var button = new TextButton(color) { Size = new(360, 116), OnClick = answer, Confirms = color == "green" };
        button.Caption.Says(key);
        return button;
    }

    protected override void Activated()
    {
        base.Activated();
        Settings.SetBool(AskedKey, true);
        Hear(ServerCommunicationController.OnPlayerRegistered, HandleOnPlayerRegistered);
        Hear(ServerCommunicationController.OnPlayerRegisteredFailed, HandleOnPlayerRegisteredFailed);
        Hear(ServerCommunicationController.OnPlayerUpdated, Finish);
        Hear(ServerCommunicationController.OnPlayerUpdateFailed, HandleOnPlayerUpdateFailed);
        cancelButton.IsActiveSelf = !TutorialController.IsInTutorial;
        Begin("Panel.Name.Rule");
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        CancelAll();
        sent = "";
    }

    /// <summary>Clears the field, and lets the player type a name.</summary>
    void Begin(string hintKey)
    {
        field.Placeholder = KnownName != "" ? KnownName : Texts.Get("Feedback.EnterName");
        field.Text = sent = "";
        Unlock(hintKey);
    }

    void Unlock(string hintKey)
    {
        hint.Text = Texts.Get(hintKey);
        field.IsUsable = true;
        OnValueChanged(field.Text);
        field.Focus();
    }

    public void OnValueChanged(string input)
    {
        okButton.IsUsable = (input != "" || KnownName != "") && !IsWaiting;
        if (sent == "" || input == sent)
            return;
        sent = "";
        hint.Text = Texts.Get("Panel.Name.Rule");
    }

    void Submit(string input)
    {
        if (IsWaiting)
            return;
        if (input == "")
        {
            if (KnownName == "")
                field.Focus();
            else
                ActionClose();
            return;
        }
        sent = input;
        if (ServerCommunicationController.Instance is not { } server || ServerCommunicationController.Server == null)
        {
            KeepName();
            return;
        }
        okButton.IsUsable = field.IsUsable = false;
        After(LongestWait, GiveUpWaiting);
        if (server.IsRegisteredOnServer)
            server.UpdateUser(input);
        else
            server.Register(input);
    }

    void GiveUpWaiting() => Unlock("Panel.Name.NoAnswer");

    /// <summary>Closes the window, because the server has accepted the name together with the registration.</summary>
    void HandleOnPlayerRegistered(string playerId) => Finish();

    /// <summary>Keeps the name on this machine. It will be registered at the next start.</summary>
    void HandleOnPlayerRegisteredFailed(bool isBackendServerOnline)
    {
        if (sent != "")
            KeepName();
    }

    void HandleOnPlayerUpdateFailed()
    {
        if (sent == "")
            return;
        CancelAll();
        Begin("Panel.Name.Refused");
    }

    void KeepName()
    {
        Player.Instance?.PlayerName = sent;
        Finish();
    }

    void Finish()
    {
        if (sent == "")
            return;
        SaveController.Instance?.Save();
        ActionClose();
    }

    /// <summary>Keeps the current name. The player is registered anyway, so that friends can find them.</summary>
    public void ActionCancel()
    {
        if (TutorialController.IsInTutorial)
        {
            // Nothing else can be done there, so the player goes on typing.
            field.Focus();
            return;
        }
        ActionClose();
        SaveController.Instance?.RegisterPlayer();
    }
}
