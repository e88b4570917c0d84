namespace Skirmora.UI;

/// <summary>The screen of all options. What is changed there counts at once, and is saved when the screen closes.</summary>
public sealed class UISettingsScreen : Widget
{
    protected override Element Compose()
    {
        var frame = new ScreenFrame("Settings.Title", new GuiOptionMenu());
        frame.Element.Children.Add(new UIAppInfoButtons { Element = { Anchor = Spot.Bottom, Place = new(0, 10) } });
        return frame;
    }

    protected override void Deactivated() => SaveController.Instance?.Save();
}
