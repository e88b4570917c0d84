namespace Skirmora.UI;

// Where indicators and the labels of armies have room on the screen.
public sealed partial class SwarmIndicatorController
{
    /// <summary>Units of the screen that indicators keep from its edges.</summary>
    const float BorderOffset = 50, BorderOffsetOfEmojis = 150;

    /// <summary>Units at the top that belong to the scores.</summary>
    const float TopBar = 94;

    /// <summary>How wide the strip of the contest is in the middle below the scores, and how far down it reaches.</summary>
    static readonly Vector2 ContestStrip = new(950, 190);

    /// <summary>Width and height that the score table takes in its corner.</summary>
    static readonly Vector2 ScoreTable = new(380, 220);

    /// <summary>Width and height that the skill takes in the lower left corner.</summary>
    static readonly Vector2 LeftSkill = new(186, 190);

    /// <summary>Width and height that the other skill and the hero's above it take in the lower right corner.</summary>
    static readonly Vector2 RightSkills = new(186, 356);

    /// <summary>Whether the camera shows that point.</summary>
    public bool IsWithingCameraBounds(Vector3 worldPosition) => Camera.Main?.Sees(worldPosition) == true;

    /// <summary>Where a point of the ground appears, from the lower left corner of the screen.</summary>
    Vector2 GetScreenPoint(Camera camera, Vector3 point) => GetScreenPoint(camera.ToScreen(point));

    Vector2 GetScreenPoint(Vector2 pixel) => Area.GetInParents<Canvas>()!.ToPoint(pixel) + Area.Extent / 2;

    /// <summary>So many units at the top of the screen are taken there, counted from its left edge.</summary>
    float TakenAt(float x) =>
        UIInGameTopBarPanelHandler.Instance is { IsOn: true } && Math.Abs(x - Area.Extent.X / 2) < ContestStrip.X / 2 ? ContestStrip.Y : TopBar;

    /// <summary>
    /// The shortest way to the right and down on which the upper left corner of a label comes out from under the panels. All in pixels.
    /// </summary>
    /// <param name="farthest">Where the corner may be at most. If that isn't enough, the label stays.</param>
    public Vector2 FindWayOut(Vector2 corner, Vector2 farthest)
    {
        var pixels = Area.GetInParents<Canvas>()!.PixelsPerUnit;
        var (table, bar) = (ScoreTable * pixels, TakenAt(corner.X / pixels) * pixels);
        var below = new Vector2(0, Math.Max(0, (corner.X < table.X ? table.Y : bar) - corner.Y));
        var beside = new Vector2(Math.Max(0, table.X - corner.X), Math.Max(0, bar - corner.Y));
        var (shorter, longer) = below.Length() <= beside.Length() ? (below, beside) : (beside, below);
        return Fits(shorter) ? shorter : Fits(longer) ? longer : Vector2.Zero;

        bool Fits(Vector2 way) => corner.X + way.X <= farthest.X && corner.Y + way.Y <= farthest.Y;
    }

    /// <summary>Adds the pixels at which indicators are.</summary>
    /// <param name="exceptOf">An army's id.</param>
    public void CollectIndicators(List<Vector2> places, int exceptOf)
    {
        var canvas = Area.GetInParents<Canvas>()!;
        foreach (var (id, indicator) in swarmIndicators)
            if (id != exceptOf && indicator.IsActiveSelf)
                places.Add(canvas.ToPixel(indicator.PointAt(Spot.Middle)));
    }

    /// <summary>Whether the badge over one of the army's swarms can be read, though the swarm's middle is off the screen.</summary>
    bool ShowsBadge(int groupId)
    {
        if (SwarmsController.Instance?.GetSwarmGroupByID(groupId) is not { } army)
            return false;
        foreach (var swarm in army.GetSwarms())
            if (swarm.IsVisible && GetScreenPoint(swarm.Display.BadgePixel) is var badge
                && badge.X > 0 && badge.X < Area.Extent.X && badge.Y > 0 && badge.Y < Area.Extent.Y - TakenAt(badge.X))
                return true;
        return false;
    }

    /// <summary>Whether a point of the ground is on the screen, so that no indicator stands for what is there.</summary>
    public bool WithinCameraArea(Camera camera, Vector3 worldPosition) => WithinCameraArea(GetScreenPoint(camera, worldPosition with { Y = 0 }));

    bool WithinCameraArea(Vector2 place) =>
        place.X > BorderOffset && place.X < Area.Extent.X - BorderOffset && place.Y > BorderOffset && place.Y < Area.Extent.Y - BorderOffset;

    /// <summary>Puts an indicator on the edge that is nearest to its target, and turns its arrow there.</summary>
    void PointAt(SwarmIndicator indicator, Vector2 place, float border)
    {
        var (least, most) = (new Vector2(border), Area.Extent - new Vector2(border, border + TopBar));
        var wasHidden = !indicator.IsActiveSelf;
        indicator.IsActiveSelf = true;
        indicator.SetScreenPosition(KeepOffSkills(KeepOffScoreTable(KeepOffStrip(Vector2.Clamp(place, least, most), border), border), border), instant: wasHidden);
        indicator.UpdateIndicatorDirection(GetOffscreenTargetDirection(place, least, most));
    }

    Vector2 KeepOffStrip(Vector2 edge, float border) => edge with { Y = Math.Min(edge.Y, Area.Extent.Y - TakenAt(edge.X) - border) };

    /// <summary>Moves a place along its edge until it is beside the score table or below it.</summary>
    Vector2 KeepOffScoreTable(Vector2 edge, float border)
    {
        var (right, bottom) = (ScoreTable.X + border, Area.Extent.Y - ScoreTable.Y - border);
        return edge.X >= right || edge.Y <= bottom ? edge
            : edge.X > border ? edge with { X = right }
            : edge with { Y = bottom };
    }

    /// <summary>Moves a place along its edge until it is beside the skills of its corner or above them.</summary>
    Vector2 KeepOffSkills(Vector2 edge, float border)
    {
        var isLeft = edge.X < Area.Extent.X / 2;
        var inward = isLeft ? edge.X : Area.Extent.X - edge.X;
        var taken = (isLeft ? LeftSkill : RightSkills) + new Vector2(border);
        return inward >= taken.X || edge.Y >= taken.Y ? edge
            : inward > border ? edge with { X = isLeft ? taken.X : Area.Extent.X - taken.X }
            : edge with { Y = taken.Y };
    }

    static TargetDirection GetOffscreenTargetDirection(Vector2 place, Vector2 least, Vector2 most) =>
        (Side(place.X, least.X, most.X), Side(place.Y, least.Y, most.Y)) switch
        {
            (0, 1) => TargetDirection.Top,
            (1, 1) => TargetDirection.TopRight,
            (1, 0) => TargetDirection.Right,
            (1, -1) => TargetDirection.BottomRight,
            (0, -1) => TargetDirection.Bottom,
            (-1, -1) => TargetDirection.BottomLeft,
            (-1, 0) => TargetDirection.Left,
            (-1, 1) => TargetDirection.TopLeft,
            _ => TargetDirection.None,
        };

    static int Side(float value, float least, float most) => value > most ? 1 : value < least ? -1 : 0;
}
