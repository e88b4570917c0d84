namespace Skirmora.UI;

/// <summary>Fills the screen, and grows with all that lies on it where the window is tall, as on a phone: there everything is small.</summary>
/// <param name="most">The largest scale for which there is room to the sides.</param>
sealed class TallStage(float most) : Element
{
    /// <summary>From this height of the screen on, in units.</summary>
    const float UsualHeight = 1300;

    public override void Arrange() => LocalScale = new(Math.Clamp(Extent.Y / UsualHeight, 1, most));
}
