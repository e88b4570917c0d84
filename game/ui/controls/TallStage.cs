namespace Skirmora.UI;

/// <summary>Fills the screen, and enlarges everything on it if the window is tall, as on a phone, where everything is small.</summary>
/// <param name="most">The largest scale that there is room for at the sides.</param>
sealed class TallStage(float most) : Element
{
    /// <summary>The height above which it grows, in units.</summary>
    const float UsualHeight = 1300;

    public override void Arrange() => LocalScale = new(Math.Clamp(Extent.Y / UsualHeight, 1, most));
}
