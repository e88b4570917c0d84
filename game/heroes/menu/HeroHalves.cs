namespace Skirmora.UI;

/// <summary>Puts the heroes beside what can be done about one of them, or on a tall screen above it, and larger.</summary>
sealed class HeroHalves : Element
{
    public const float Height = 540;

    const float GapOfTall = 60;

    readonly Element heroes, deeds;

    public HeroHalves(Element heroes, Element deeds) : base("heroes")
    {
        (this.heroes, this.deeds, Stretch) = (heroes, deeds, Vector2.One);
        Children.Add(heroes);
        Children.Add(deeds);
    }

    public override void Arrange()
    {
        if (Extent.Y > Extent.X)
        {
            var scale = Math.Min(Extent.X / heroes.Size.X, Extent.Y / (2 * Height + GapOfTall));
            var place = new Vector2(0, scale * (Height + GapOfTall) / 2);
            (heroes.Place, deeds.Place, heroes.LocalScale, deeds.LocalScale) = (place, -place, new(scale), new(scale));
        }
        else
        {
            heroes.Place = new((heroes.Size.X - Extent.X) / 2, 0);
            deeds.Place = new((Extent.X - deeds.Size.X) / 2, 0);
            heroes.LocalScale = deeds.LocalScale = Vector3.One;
        }
    }
}
