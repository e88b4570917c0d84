namespace Skirmora.UI;

/// <summary>A part of the main screen that is placed elsewhere, and larger, if the screen is tall like a phone's.</summary>
abstract class MainScreenPart : Element
{
    /// <summary>The least height for that, as a share of the width. On a lower screen the parts would collide.</summary>
    const float LeastHeight = 1.5f;

    protected MainScreenPart() => Stretch = Vector2.One;

    protected bool IsTall => Extent.Y >= LeastHeight * Extent.X;
}
