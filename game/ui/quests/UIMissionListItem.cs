namespace Skirmora.UI;

/// <summary>The icon of a goal. It is pale until the player reaches the goal, and then gets a tick.</summary>
sealed class UIMissionListItem : Element
{
    public static readonly Vector2 ItemSize = new(42, 42);

    static readonly Color MissionNotDoneColor = Color.White.WithAlpha(0.35f);

    readonly Image missionImage = new() { Stretch = Vector2.One, Size = new(-4, -4) };
    readonly Image checkMark = new("check/on") { Anchor = Spot.BottomRight, Size = new(20, 20) };

    public UIMissionListItem(Mission mission)
    {
        Size = ItemSize;
        missionImage.Picture = SpritePool.Instance.GetMissionSprite(mission.MissionTarget);
        Children.Add(missionImage);
        Children.Add(checkMark);
        Refresh(mission);
    }

    public void Refresh(Mission mission)
    {
        checkMark.IsActiveSelf = mission.IsDone();
        missionImage.Color = mission.IsDone() ? Color.White : MissionNotDoneColor;
    }
}
