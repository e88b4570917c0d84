namespace Skirmora.UI;

/// <summary>Shows the current goal, and which goals the player has already reached, while a battle is loading.</summary>
public sealed class UIMissionOverview : Image
{
    const int ItemsPerRow = 14;

    readonly Image currentMissionImage = new() { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(64, 0), Size = new(84, 84) };
    readonly Caption currentMissionDescText = new("", 27)
    {
        Anchor = Spot.Left,
        Place = new(120, 20),
        Size = new(240, 66),
        Align = Spot.Left,
        Wraps = true,
    };
    readonly Caption currentMissionProgressText = new("", 34) { Anchor = Spot.Left, Place = new(120, -36), Size = new(232, 40), Align = Spot.Left, Color = Tone.Gold };
    readonly Caption allMissionTitleText = new("", 27) { Anchor = Spot.TopRight, Place = new(-20, -12), Size = new(588, 34) };
    readonly Grid missionList = new()
    {
        Anchor = Spot.BottomRight,
        Align = Spot.TopLeft,
        Place = new(-20, 14),
        Size = new(ItemsPerRow * UIMissionListItem.ItemSize.X, 3 * UIMissionListItem.ItemSize.Y),
        Columns = ItemsPerRow,
    };
    readonly OrderedDictionary<string, UIMissionListItem> uiMissionListItems = [];

    public UIMissionOverview() : base("panel/night")
    {
        Size = new(980, 194);
        foreach (var part in (Element[])[currentMissionImage, currentMissionDescText, currentMissionProgressText, allMissionTitleText, missionList])
            Children.Add(part);
    }

    /// <summary>Updates the overview, or hides it if there is no goal.</summary>
    public void Refresh()
    {
        var quests = MissionController.Instance;
        IsActiveSelf = quests?.GetCurrentMission() != null;
        if (quests?.GetCurrentMission() is not { } current)
            return;
        currentMissionImage.Picture = SpritePool.Instance.GetMissionSprite(current.MissionTarget);
        currentMissionDescText.Text = Texts.Get(current.DescriptionKey);
        currentMissionProgressText.Text = Phrase.Of($"{current.CurrentValue}/{current.TargetValue}");
        var all = quests.GetAllMissionsForOverview();
        foreach (var mission in all)
            if (uiMissionListItems.TryGetValue(mission.MissionID, out var item))
                item.Refresh(mission);
            else
                missionList.Children.Add(uiMissionListItems[mission.MissionID] = new(mission));
        allMissionTitleText.Text = Phrase.Of($"{Texts.Get("Mission.Overview.AllMissions")} {all.Count(static mission => mission.IsDone())}/{all.Count}");
    }
}
