namespace Skirmora.UI;

/// <summary>Puts the two halves of a page side by side. On a tall screen they are stacked and enlarged.</summary>
sealed class Halves : Element
{
    public const float Height = 540;

    const float GapOfTall = 60;

    readonly Element first, second;
    readonly float height;

    /// <param name="first">The wider half.</param>
    /// <param name="height">The height of each half.</param>
    public Halves(Element first, Element second, float height = Height) : base("halves")
    {
        (this.first, this.second, this.height, Stretch) = (first, second, height, Vector2.One);
        Children.Add(first);
        Children.Add(second);
    }

    public override void Arrange()
    {
        if (Extent.Y > Extent.X)
        {
            var scale = Math.Min(Extent.X / first.Size.X, Extent.Y / (2 * height + GapOfTall));
            var place = new Vector2(0, scale * (height + GapOfTall) / 2);
            (first.Place, second.Place, first.LocalScale, second.LocalScale) = (place, -place, new(scale), new(scale));
        }
        else
        {
            first.Place = new((first.Size.X - Extent.X) / 2, 0);
            second.Place = new((Extent.X - second.Size.X) / 2, 0);
            first.LocalScale = second.LocalScale = Vector3.One;
        }
    }
}
