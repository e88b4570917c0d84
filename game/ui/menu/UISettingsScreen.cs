namespace Skirmora.UI;

/// <summary>The screen of all options. What is changed there counts at once, and is saved when the screen closes.</summary>
public sealed class UISettingsScreen : Widget
{
    protected override Element Compose() => new ScreenFrame("Settings.Title", new GuiOptionMenu());

    protected override void Deactivated() => SaveController.Instance?.Save();
}
