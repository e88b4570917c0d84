namespace Skirmora.UI;

/// <summary>A row of the options: the name of a setting, and the control that changes it.</summary>
sealed class OptionRow : Image
{
    const float ControlWidth = 320;

    public OptionRow(string icon, string key, Control control) : base("panel/row")
    {
        Size = new(690, 70);
        (control.Anchor, control.Place) = (Spot.Right, new(-16, 0));
        if (control is DropDown)
            control.Size = new(ControlWidth, 62);
        Children.Add(new Image(icon) { Anchor = Spot.Left, Place = new(12, 0), Size = new(60, 60) });
        Children.Add(new Label
        {
            Anchor = Spot.Left,
            Place = new(94, 0),
            Size = new(690 - 94 - ControlWidth - 30, 60),
            Align = Spot.Left,
            FontSize = 34,
            Color = Tone.Ink,
            Wraps = true,
        }.Says(key));
        Children.Add(control);
    }
}
