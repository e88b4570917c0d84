namespace Skirmora.UI;

/// <summary>Fills the screen, and enlarges its children in a tall window, such as on a phone, where they would be too small.</summary>
/// <param name="most">The maximum scale.</param>
/// <param name="window">Never grows beyond the width of the screen. Null if the maximum scale already makes sure that everything fits.</param>
sealed class TallStage(float most, Element? window = null) : Element
{
    /// <summary>The width, in units, that a window needs beside it, where its close button sticks out.</summary>
    const float Margins = 60;

    /// <summary>The height, in units, above which the children are enlarged.</summary>
    const float UsualHeight = 1300;

    public override void Arrange()
    {
        var widest = window == null ? most : Math.Min(most, Extent.X / (window.Extent.X + Margins));
        LocalScale = new(Math.Max(1, Math.Min(Extent.Y / UsualHeight, widest)));
    }
}
