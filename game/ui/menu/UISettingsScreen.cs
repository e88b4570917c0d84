namespace Skirmora.UI;

/// <summary>The screen with all options. Changes apply at once, and are saved when the screen closes.</summary>
public sealed class UISettingsScreen : Widget, IScreen
{
    readonly ScreenFrame frame = new("Settings.Title",
        (new UITabButton("icon/gear", "Settings.Game"), new GuiOptionMenu()), (new UITabButton("icon/key", "Social.Title"), new GuiSocialMenu()));

    protected override Element Compose()
    {
        frame.Element.Children.Add(new UIAppInfoButtons { Element = { Anchor = Spot.Bottom, Place = new(0, 10) } });
        return frame;
    }

    /// <param name="parameter"><see cref="GameScreen.Clan"/> to open the second tab; anything else opens the first one.</param>
    public void InitScreen(object? parameter, object? parameter2) => frame.Choose(parameter is GameScreen.Clan ? 1 : 0);

    protected override void Deactivated() => SaveController.Instance?.Save();
}
