namespace Skirmora.UI;

/// <summary>A part of the main screen that stands elsewhere, and larger, where the screen is as tall as a phone.</summary>
abstract class MainScreenPart : Element
{
    /// <summary>From this height on, as a share of the width. On a lower screen the parts would meet.</summary>
    const float LeastHeight = 1.5f;

    protected MainScreenPart() => Stretch = Vector2.One;

    protected bool IsTall => Extent.Y >= LeastHeight * Extent.X;
}
