namespace Skirmora.UI;

/// <summary>Holds the current goal, below the player's badge. On a tall screen the goal is larger, and below the title.</summary>
sealed class MissionCorner : MainScreenPart
{
    const float Height = -200, TallHeight = -400, TallSize = 1.7f;

    readonly GuiMission mission = new();

    public MissionCorner()
    {
        mission.Element.Anchor = Spot.TopLeft;
        Children.Add(mission);
    }

    public override void Arrange()
    {
        mission.Element.Place = new(34, IsTall ? TallHeight : Height);
        mission.Element.LocalScale = new(IsTall ? TallSize : 1);
    }
}
