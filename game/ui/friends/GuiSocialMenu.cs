namespace Skirmora.UI;

/// <summary>
/// Lets the player continue on another machine: one machine shows a key, and the player types it in on the other. Can also turn on saving to the server.
/// </summary>
public sealed class GuiSocialMenu : Widget
{
    const float Width = 692, Height = 380;

    /// <summary>How many characters of a key are shown before each space, and how many it has in total.</summary>
    const int Group = 4, KeyLetters = 24;

    readonly Caption shownKey = new("", 46) { Place = new(0, -16), Size = new(Width - 60, 120), IsPlain = true };
    readonly TextButton makeKey = Button("blue", "Social.Show"), takeKey = Button("green", "Social.Take");
    readonly TextField typedKey = new() { Place = new(0, -4), Size = new(Width - 60, 64), Limit = KeyLetters, Rewrite = Clean };
    readonly Label news = new() { Place = new(0, -57), Size = new(Width - 60, 36), FontSize = 28, Color = Tone.Ink };
    readonly Label aboutCloudSave = new() { Anchor = Spot.Left, Place = new(116, 0), Size = new(560, 106), Align = Spot.Left, FontSize = 28, Color = Tone.Ink, Wraps = true };
    readonly Switch toggleEnableCloudSave = new() { Anchor = Spot.Left, Place = new(20, 0) };
    readonly RoundButton sync = new("blue", "mark/sync") { Anchor = Spot.Left, Place = new(146, 0), Size = new(76, 76) };
    readonly TextButton logout = new("red") { Anchor = Spot.Right, Place = new(-16, 0), Size = new(300, 74) };
    readonly Parts page;
    readonly Notice offline = Notice.Offline();
    string key = "";

    public GuiSocialMenu() => page = new(
        Half("Social.ToOther", shownKey, makeKey),
        Half("Social.FromOther", typedKey, takeKey, news),
        new Image("panel/row") { Size = new(Width, 120), Children = { new Image("icon/cloud") { Anchor = Spot.Left, Place = new(18, 0), Size = new(80, 70) }, aboutCloudSave } },
        new Image("panel/row") { Size = new(Width, 120), Children = { toggleEnableCloudSave, sync, logout } });

    static FacebookController? Login => FacebookController.Instance;

    static TextButton Button(string color, string key)
    {
        var button = new TextButton(color) { Anchor = Spot.Bottom, Place = new(0, 22), Size = new(400, 92) };
        button.Caption.FontSize = 42;
        button.Caption.Says(key);
        return button;
    }

    protected override Element Compose()
    {
        (makeKey.OnClick, takeKey.OnClick, typedKey.OnSubmit) = (ActionMakeKey, () => ActionTakeKey(typedKey.Text), ActionTakeKey);
        // Small enough to show the whole key.
        typedKey.Label.FontSize = 28;
        (toggleEnableCloudSave.OnChange, sync.OnClick) = (ActionToggleCloudSave, ActionCloudSync);
        (logout.Caption.FontSize, logout.Caption.Size, logout.OnClick) = (34, new(-30, -22), () => UIFeedbackController.Instance?.Show<UILogout>());
        logout.Caption.Says("Panel.Logout.Do");
        return new("social") { Stretch = Vector2.One, Children = { page, offline } };
    }

    static Image Half(string key, params ReadOnlySpan<Element> parts)
    {
        var half = new Image("panel/slot") { Size = new(Width, Height) };
        half.Children.Add(new Caption("", 40) { Anchor = Spot.Top, Place = new(0, -18), Size = new(Width - 60, 50) }.Says(key));
        half.Children.Add(new Label { Anchor = Spot.Top, Place = new(0, -76), Size = new(Width - 60, 76), FontSize = 28, Color = Tone.Ink, Wraps = true }.Says(key + ".Text"));
        foreach (var part in parts)
            half.Children.Add(part);
        return half;
    }

    protected override void Activated()
    {
        Hear(FacebookController.OnLoginChanged, ShowState);
        Hear(ServerCommunicationController.OnServerReached, ShowState);
        Hear(ServerCommunicationController.OnPlayerRegistered, ShowState);
        (key, typedKey.Text, news.Text) = ("", "", "");
        ShowState();
    }

    void ShowState()
    {
        page.IsActiveSelf = ServerCommunicationController.Instance is { IsRegisteredOnServer: true };
        offline.IsActiveSelf = !page.IsActiveSelf;
        shownKey.Text = string.Join(' ', key.Chunk(Group).Select(letters => new string(letters)));
        makeKey.Caption.Text = Texts.Get(key == "" ? "Social.Show" : "Social.Copy");
        aboutCloudSave.Text = Texts.Get("Social.CloudSave", ServerCommunicationController.ServerName);
        toggleEnableCloudSave.IsOn = SaveController.IsCloudSaveEnabled;
        logout.IsActiveSelf = Login is { IsLoggedInFacebook: true };
    }

    /// <summary>Removes anything but letters and digits from a key.</summary>
    static string Clean(string typed) => string.Concat(typed.ToUpperInvariant().Where(char.IsAsciiLetterOrDigit).Take(KeyLetters));

    void ActionMakeKey()
    {
        if (key != "")
        {
            Clipboard.Write(key);
            makeKey.Caption.Text = Texts.Get("Social.Copied");
        }
        else
            Login?.MakeKey(made =>
            {
                key = Clean(made);
                ShowState();
                if (key == "")
                    shownKey.Text = Texts.Get("Notice.Failed");
            });
    }

    void ActionTakeKey(string typed)
    {
        if (typed == "")
            return;
        news.Text = Texts.Get("Notice.Loading");
        Login?.TakeKey(typed, isTaken =>
        {
            news.Text = Texts.Get(isTaken switch { true => "Social.Taken", false => "Social.Wrong", null => "Notice.Failed" });
            ShowState();
        });
    }

    static void ActionToggleCloudSave(bool isOn) => SaveController.Instance?.EnableCloudSave(isOn);

    void ActionCloudSync()
    {
        sync.PunchScale(0.2f, 0.3f);
        // Pressing this button also turns on saving to the server.
        ActionToggleCloudSave(toggleEnableCloudSave.IsOn = true);
    }
}
