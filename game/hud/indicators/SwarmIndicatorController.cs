using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>Shows at the edge of the screen where enemies, treasures and contested camps lie beyond it. Its object fills the screen.</summary>
public sealed class SwarmIndicatorController : Component, IFrame
{
    public enum IndicatorType
    {
        Army,
        RuneStone,
        Treasure,
        LiveMissionMercenaryCamp,
        EmojiReaction,
    }

    /// <summary>Over which edge the way leads; the value is the angle of the arrow.</summary>
    public enum TargetDirection
    {
        None = -1,
        Top = 0,
        TopRight = 45,
        Right = 90,
        BottomRight = 135,
        Bottom = 180,
        BottomLeft = 225,
        Left = 275,
        TopLeft = 320,
    }

    /// <summary>Units of the screen that indicators keep from its edges.</summary>
    const float BorderOffset = 50, BorderOffsetOfEmojis = 150;

    /// <summary>Units at the top that belong to the scores.</summary>
    const float TopBar = 94;

    /// <summary>Width and height that the score table takes in its corner.</summary>
    static readonly Vector2 ScoreTable = new(380, 220);

    /// <summary>Up to this distance from the middle of the view an indicator has its full size.</summary>
    const float NearDistance = 25;
    const float CampScale = 0.8f;

    static int lastAssignedUniqueNonPlayerId = -1;

    readonly Dictionary<int, SwarmIndicator> swarmIndicators = [];
    bool isShowLastManStandingIndicator;

    static SwarmIndicatorController() => App.OnRestart(() => lastAssignedUniqueNonPlayerId = -1);

    public static SwarmIndicatorController? Instance { get => field.OrNone(); private set; }

    /// <summary>Seconds between two reports of one army or object.</summary>
    public float UpdateInterval { get; init; } = 0.01f;

    Element Area => (Element)Object;

    /// <summary>The player sees every army, however far, small or hidden it is.</summary>
    bool SeesAll => isShowLastManStandingIndicator || BuffController.Instance is { HasSwarmScanActive: true };

    /// <summary>An id for what is no army. Those of armies are above 0.</summary>
    public static int GetUniqueNonPlayerIdForIndicator() => --lastAssignedUniqueNonPlayerId;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Instance = this;
        SwarmGroupController.OnFocusOnDeathPosition += HandleOnFocusOnDeathPosition;
        GUIController.OnShowInGameUI += HandleOnShowInGameUI;
    }

    protected override void Deactivated()
    {
        SwarmGroupController.OnFocusOnDeathPosition -= HandleOnFocusOnDeathPosition;
        GUIController.OnShowInGameUI -= HandleOnShowInGameUI;
        DestroyAllSwarmIndicators();
    }

    protected override void AppPaused() => DestroyAllSwarmIndicators();

    void HandleOnFocusOnDeathPosition(bool focusOn) => Area.Alpha = 0;

    void HandleOnShowInGameUI(bool afterRespawn) => Area.Alpha = 1;

    public void ShowAllIndicators(bool showAllIndicators) => isShowLastManStandingIndicator = showAllIndicators;

    /// <summary>Whether the camera shows that point.</summary>
    public bool IsWithingCameraBounds(Vector3 worldPosition) => Camera.Main?.Sees(worldPosition) == true;

    /// <summary>Takes the place of an army or object, and shows it if the player is to know of it.</summary>
    /// <param name="groupId">The army's id, or one of <see cref="GetUniqueNonPlayerIdForIndicator"/>.</param>
    public void NewSwarmIndicatorPositionReported(
        int groupId, IndicatorType indicatorType, Vector3 swarmWorldPos, int boidCount, bool isHiddenInTrees, int groupStrength)
    {
        if (!IsOn || SwarmGroupController.Instance is not { } own || groupId == own.GetGroupID() || Camera.Main is not { } camera
            || TimeController.Instance is { IsGameRunning: false })
            return;
        var tuning = Balancing.Instance;
        var reach = tuning.MaxIndiciatorDisplayDistance
            * Helpers.FXLinear(boidCount, 1, tuning.MaxBoidAmount, 1, tuning.IndicatorArmySizeRelativDetectionScale, true);
        var distance = Vector2.Distance(Helpers.Vector3ToVector2(camera.Center), Helpers.Vector3ToVector2(swarmWorldPos));
        var isNoticed = SeesAll || distance < reach && !isHiddenInTrees
            && !(tuning.HideIndicatorOfSmallerPlayers && own.GetGroupStrength() > groupStrength);

        var place = GetScreenPoint(camera, swarmWorldPos with { Y = 0 });
        var isShown = indicatorType switch
        {
            IndicatorType.RuneStone => false,
            IndicatorType.Treasure or IndicatorType.LiveMissionMercenaryCamp => !WithinCameraArea(place),
            IndicatorType.EmojiReaction => isNoticed,
            _ => isNoticed && !WithinCameraArea(place) && !ShowsBadge(groupId),
        };
        if (!isShown || GetSwarmIndicator(groupId, indicatorType) is not { } indicator)
        {
            DisableSwarmInidicator(groupId);
            return;
        }
        indicator.LocalScale = new(indicatorType == IndicatorType.LiveMissionMercenaryCamp
            ? CampScale
            : Helpers.FXLinear(distance, NearDistance, reach, tuning.IndicatorMaxScale, tuning.IndicatorMinScale, true));
        indicator.UpdateIndicatorStrength(boidCount, own.GetGroupBoidCount());
        PointAt(indicator, place, indicatorType == IndicatorType.EmojiReaction ? BorderOffsetOfEmojis : BorderOffset);
    }

    /// <summary>Where a point of the ground appears, from the lower left corner of the screen.</summary>
    Vector2 GetScreenPoint(Camera camera, Vector3 point) => GetScreenPoint(camera.ToScreen(point));

    Vector2 GetScreenPoint(Vector2 pixel) => Area.GetInParents<Canvas>()!.ToPoint(pixel) + Area.Extent / 2;

    /// <summary>
    /// The shortest way to the right and down on which the upper left corner of a label comes out from under the panels. All in pixels.
    /// </summary>
    /// <param name="farthest">Where the corner may be at most. If that isn't enough, the label stays.</param>
    public Vector2 FindWayOut(Vector2 corner, Vector2 farthest)
    {
        var pixels = Area.GetInParents<Canvas>()!.PixelsPerUnit;
        var (table, bar) = (ScoreTable * pixels, TopBar * pixels);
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
            if (swarm.IsVisible && GetScreenPoint(swarm.BadgePixel) is var badge
                && badge.X > 0 && badge.X < Area.Extent.X && badge.Y > 0 && badge.Y < Area.Extent.Y - TopBar)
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
        indicator.SetScreenPosition(KeepOffScoreTable(Vector2.Clamp(place, least, most), border), instant: wasHidden);
        indicator.UpdateIndicatorDirection(GetOffscreenTargetDirection(place, least, most));
    }

    /// <summary>Moves a place along its edge until it is beside the score table or below it.</summary>
    Vector2 KeepOffScoreTable(Vector2 edge, float border)
    {
        var (right, bottom) = (ScoreTable.X + border, Area.Extent.Y - ScoreTable.Y - border);
        return edge.X >= right || edge.Y <= bottom ? edge
            : edge.X > border ? edge with { X = right }
            : edge with { Y = bottom };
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

    SwarmIndicator? GetSwarmIndicator(int groupId, IndicatorType indicatorType)
    {
        if (!swarmIndicators.TryGetValue(groupId, out var indicator) && CreateNewSwarmIndicator(groupId, indicatorType) is { } created)
        {
            swarmIndicators.Add(groupId, indicator = created);
            Area.Children.Add(created);
        }
        return indicator;
    }

    /// <summary>None for a kind that nobody has drawn yet.</summary>
    static SwarmIndicator? CreateNewSwarmIndicator(int groupId, IndicatorType indicatorType) => indicatorType switch
    {
        IndicatorType.Army => OfArmy(SwarmsController.Instance?.GetSwarmGroupByID(groupId)),
        IndicatorType.Treasure => new(Color.Of(0xFFD84A), new Image("chest/closed") { Size = new(56, 56) }),
        IndicatorType.LiveMissionMercenaryCamp => new(Color.Of(0xFF7A4A), new Image("icon/tent") { Size = new(56, 56) }),
        _ => null,
    };

    static SwarmIndicator OfArmy(SwarmGroupController? army) =>
        new(army?.GroupColor ?? Color.White, new Image { Picture = army?.SoldierFigure.Portrait, Size = new(64, 64) }, new SwarmStrength());

    void IFrame.Frame()
    {
        foreach (var indicator in swarmIndicators.Values)
            indicator.Glide();
    }

    /// <summary>Hides an indicator until the next report.</summary>
    public void DisableSwarmInidicator(int groupId)
    {
        if (swarmIndicators.TryGetValue(groupId, out var indicator))
            indicator.IsActiveSelf = false;
    }

    /// <summary>Ends an indicator, as its army or object is gone.</summary>
    public void RemoveSwarmInidicator(int groupId)
    {
        if (swarmIndicators.Remove(groupId, out var indicator))
            indicator.Destroy();
    }

    void DestroyAllSwarmIndicators()
    {
        foreach (var indicator in swarmIndicators.Values)
            indicator.Destroy();
        swarmIndicators.Clear();
    }
}
