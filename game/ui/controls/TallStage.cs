namespace Skirmora.UI;

/// <summary>Fills the screen, and enlarges its children in a tall window, such as on a phone, where they would be too small.</summary>
/// <param name="most">The maximum scale. Anything larger wouldn't fit the window's width.</param>
sealed class TallStage(float most) : Element
{
    /// <summary>The height, in units, above which the children are enlarged.</summary>
    const float UsualHeight = 1300;

    public override void Arrange() => LocalScale = new(Math.Clamp(Extent.Y / UsualHeight, 1, most));
}
