namespace Skirmora.UI;

/// <summary>A part of the main screen that is larger or in a different place on a tall screen, such as a phone's.</summary>
abstract class MainScreenPart : Element
{
    /// <summary>The minimum ratio of height to width for a screen to count as tall. With a smaller ratio, the enlarged parts would overlap.</summary>
    const float LeastHeight = 1.5f;

    protected MainScreenPart() => Stretch = Vector2.One;

    protected bool IsTall => Extent.Y >= LeastHeight * Extent.X;
}
