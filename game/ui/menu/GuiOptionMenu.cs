namespace Skirmora.UI;

/// <summary>All options. Each control shows the current setting, and changes it at once.</summary>
public sealed class GuiOptionMenu : Widget
{
    readonly Switch musicToggle = new(), effectsToggle = new(), notificationToggle = new(), saveEnergyToggle = new();
    readonly DropDown languageDropdown = new(), videoSettingsQualityDropdown = new(), regionDropdown = new();
    readonly DropDown playerColorDropdown = new() { Place = new(0, 40), Size = new(420, 70), Anchor = Spot.Bottom };
    readonly UiLabelPlayerName textPlayerName = new(56) { Anchor = Spot.Top, Place = new(0, -14), Size = new(560, 60) };
    readonly Label versionText = new() { Anchor = Spot.Bottom, Place = new(0, 4), Size = new(560, 30), FontSize = 22, Color = Tone.Ink.WithAlpha(0.7f) };
    readonly BigFigure[] soldiers = [Soldier(-160, -54, 0.72f), Soldier(160, -54, 0.72f, isMirrored: true), Soldier(0, -78, 0.9f)];

    static OptionController? Options => OptionController.Instance;
    static Audio Audio => AudioLocator.GetAudio();

    static BigFigure Soldier(float x, float y, float size, bool isMirrored = false) => new(isMirrored) { Place = new(x, y), LocalScale = new(size) };

    protected override Element Compose()
    {
        musicToggle.OnChange = isOn => Audio.MusicEnabled = isOn;
        effectsToggle.OnChange = isOn => Audio.EffectsEnabled = Audio.UiEffectsEnabled = isOn;
        notificationToggle.OnChange = isOn => RemoteNotificationController.Instance?.ChangedNotificationSettings(isOn);
        saveEnergyToggle.OnChange = ActionToggleSaveEnergy;
        languageDropdown.OnChoose = language => Options?.ChangeLanguage(language);
        videoSettingsQualityDropdown.OnChoose = ActionVideoQualitySettingsDropdownUsed;
        playerColorDropdown.OnChoose = ActionPlayerColorDropdownUsed;
        regionDropdown.OnChoose = place => Options?.PreferedRegion = NetworkController.Regions[place];

        var changeName = new TextButton("green") { Anchor = Spot.Top, Place = new(0, -78), Size = new(300, 80), OnClick = ActionChangePlayerName };
        (changeName.Caption.FontSize, changeName.Caption.Size) = (38, new(-40, -24));
        changeName.Caption.Says("Settings.ChangeName");
        var player = new Image("panel/slot") { Size = new(620, 520), Children = { textPlayerName, changeName } };
        foreach (var soldier in soldiers)
            player.Children.Add(soldier);
        player.Children.Add(new Label { Anchor = Spot.Bottom, Place = new(0, 114), Size = new(560, 36), FontSize = 30, Color = Tone.Ink }.Says("Settings.Color"));
        player.Children.Add(playerColorDropdown);
        player.Children.Add(versionText);

        return new Parts(player, new Grid
        {
            Size = new(690, 520),
            Columns = 1,
            Spacing = new(0, 5),
            Children =
            {
                new OptionRow("setting/music", "Settings.Music", musicToggle),
                new OptionRow("setting/effects", "Settings.Effects", effectsToggle),
                new OptionRow("icon/bell", "Settings.Notifications", notificationToggle),
                new OptionRow("setting/language", "Settings.Language", languageDropdown),
                new OptionRow("setting/quality", "Settings.Quality", videoSettingsQualityDropdown),
                new OptionRow("setting/energy", "Settings.SaveEnergy", saveEnergyToggle),
                new OptionRow("setting/region", "Settings.Region", regionDropdown),
            },
        });
    }

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, Fill);
        musicToggle.IsOn = Audio.MusicEnabled;
        effectsToggle.IsOn = Audio.EffectsEnabled;
        notificationToggle.IsOn = Options is { IsNotificationActivate: true };
        if (Options is { IsSaveEnergyMode: true } options)
            options.CurrentQuality = Enums.Quality.Low;
        Fill();
        ShowSoldiers();
    }

    /// <summary>Shows the current settings, with all names in the player's language.</summary>
    void Fill()
    {
        if (Options is not { } options)
            return;
        Fill(languageDropdown, Texts.Languages, "Language.", Texts.Languages.ToList().IndexOf(Texts.Language));
        Fill(videoSettingsQualityDropdown, Enum.GetNames<Enums.Quality>(), "Settings.Quality.", (int)options.CurrentQuality);
        playerColorDropdown.Choices = [.. PlayerColors.Colors.Zip(PlayerColors.ColorNames, Describe)];
        playerColorDropdown.Chosen = PlayerColors.OwnColorId;
        Fill(regionDropdown, [.. NetworkController.Regions.Select(NetworkController.NameOf)], "Region.",
            Math.Max(0, NetworkController.Regions.IndexOf(options.PreferedRegion)));
        regionDropdown.IsUsable = regionDropdown.Choices.Count > 1;
        saveEnergyToggle.IsOn = options.IsSaveEnergyMode;
        videoSettingsQualityDropdown.IsUsable = !options.IsSaveEnergyMode;
        versionText.Text = Texts.Get("Settings.Version", Helpers.GetBundleVersion())
            + (GameState.Instance is { UserIdFromServer: not GameState.NotRegistered and var id } ? " · " + Texts.Get("Settings.UserId", id) : "");
    }

    static void Fill(DropDown dropDown, IEnumerable<string> names, string key, int chosen) =>
        (dropDown.Choices, dropDown.Chosen) = ([.. names.Select(name => Texts.Get(key + name))], chosen);

    static string Describe(Color color, string name) => $"<color=#{Helpers.ColorToHex(color)}>■</color>  {Texts.Get("Color." + name)}";

    /// <summary>Shows soldiers in the army's colour.</summary>
    void ShowSoldiers()
    {
        foreach (var soldier in soldiers)
            soldier.ShowSoldier(PlayerColors.OwnColorId);
    }

    /// <summary>Saving energy also lowers the quality. Turning it off again doesn't raise it.</summary>
    void ActionToggleSaveEnergy(bool isOn)
    {
        Options?.IsSaveEnergyMode = isOn;
        if (isOn)
            Options?.CurrentQuality = Enums.Quality.Low;
        Fill();
    }

    static void ActionVideoQualitySettingsDropdownUsed(int quality)
    {
        if (Options is not { } options)
            return;
        var old = (int)options.CurrentQuality;
        options.CurrentQuality = (Enums.Quality)quality;
        options.ReportUserChangedQualitySettings(old);
    }

    void ActionPlayerColorDropdownUsed(int color)
    {
        Options?.PlayerColorId = color;
        ShowSoldiers();
    }

    static void ActionChangePlayerName() => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.PlayerName);
}
