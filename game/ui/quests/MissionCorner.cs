namespace Skirmora.UI;

/// <summary>Holds the player's goal below what tells about the player, or on a tall screen larger, below the title.</summary>
sealed class MissionCorner : Element
{
    const float Height = -200, TallHeight = -400, TallSize = 1.7f;

    readonly GuiMission mission = new();

    public MissionCorner()
    {
        Stretch = Vector2.One;
        mission.Element.Anchor = Spot.TopLeft;
        Children.Add(mission);
    }

    public override void Arrange()
    {
        var isTall = Extent.Y > Extent.X;
        mission.Element.Place = new(34, isTall ? TallHeight : Height);
        mission.Element.LocalScale = new(isTall ? TallSize : 1);
    }
}
