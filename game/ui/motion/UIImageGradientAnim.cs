namespace Skirmora.UI;

/// <summary>Sweeps a highlight across an image, such as a button.</summary>
public sealed class UIImageGradientAnim : GradientSweep
{
    readonly Image light = new("gleam") { Anchor = Spot.Left, Pivot = Spot.Middle, IsActiveSelf = false };

    protected override void Created()
    {
        var image = (Element)Object;
        light.Size = new(image.Extent.Y * 2 / 3, image.Extent.Y);
        // Keeps the highlight off the rounded corners.
        image.Children.Add(new Element { Stretch = Vector2.One, Size = new(-12, -20), Place = new(0, 4), Clips = true, Children = { light } });
    }

    protected override void Show(float place)
    {
        light.IsActiveSelf = place is > -0.5f and < 1.5f;
        light.Place = new(place * ((Element)Object).Extent.X, 0);
    }
}
