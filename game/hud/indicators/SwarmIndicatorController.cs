namespace Skirmora.UI;

/// <summary>Shows the directions of enemies, treasures and contested camps at the edge of the screen.</summary>
public sealed partial class SwarmIndicatorController : Component, IFrame
{
    public enum IndicatorType
    {
        Army,
        RuneStone,
        Treasure,
        LiveMissionMercenaryCamp,
        EmojiReaction,
    }

    /// <summary>The edge of the screen beyond which the target is. The value is the arrow's angle.</summary>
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

    /// <summary>Targets up to this distance from the middle of the view have full-size indicators.</summary>
    const float NearDistance = 25;
    const float CampScale = 0.8f;

    static int lastAssignedUniqueNonPlayerId = -1;

    readonly Dictionary<int, SwarmIndicator> swarmIndicators = [];
    bool showsAll;

    static SwarmIndicatorController() => App.OnRestart(() => lastAssignedUniqueNonPlayerId = -1);

    public static SwarmIndicatorController? Instance { get => field.OrNone(); private set; }

    /// <summary>Seconds between two position reports of the same army or object.</summary>
    public float UpdateInterval { get; init; } = 0.01f;

    Element Area => (Element)Object;

    /// <summary>Whether the player sees every army, however far away, small or hidden it is.</summary>
    bool SeesAll =>
        showsAll || BuffController.Instance is { HasSwarmScanActive: true } || LiveMissionController.Instance is { CurrentLiveMission.ShowsAllArmies: true };

    /// <summary>Returns a new id for something that isn't an army. It is negative, because armies have positive ids.</summary>
    public static int GetUniqueNonPlayerIdForIndicator() => --lastAssignedUniqueNonPlayerId;

    protected override void Activated()
    {
        Instance = this;
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
        Hear(GUIController.OnShowInGameUI, HandleOnShowInGameUI);
    }

    protected override void Deactivated()
    {
        DestroyAllSwarmIndicators();
    }

    protected override void AppPaused() => DestroyAllSwarmIndicators();

    void HandleOnFocusOnDeathPosition(bool focusOn) => Area.Alpha = 0;

    void HandleOnShowInGameUI(bool afterRespawn) => Area.Alpha = 1;

    [Unused] public void ShowAllIndicators(bool showAllIndicators) => showsAll = showAllIndicators;

    /// <summary>Reports the position of an army or object, and shows an indicator if the player should know about it.</summary>
    /// <param name="groupId">The army's id, or an id from <see cref="GetUniqueNonPlayerIdForIndicator"/>.</param>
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
        var mark = indicatorType == IndicatorType.Army ? MarkOf(groupId) : null;
        var isNoticed = SeesAll || mark != null || distance < reach && !isHiddenInTrees
            && !(tuning.HideIndicatorOfSmallerPlayers && own.GetGroupStrength() > groupStrength);

        var place = GetScreenPoint(camera, swarmWorldPos with { Y = 0 });
        var isShown = indicatorType switch
        {
            IndicatorType.Army => isNoticed && !WithinCameraArea(place) && !ShowsLabel(groupId),
            IndicatorType.EmojiReaction => isNoticed,
            _ => !WithinCameraArea(place),
        };
        if (!isShown || GetSwarmIndicator(groupId, indicatorType) is not { } indicator)
        {
            DisableSwarmInidicator(groupId);
            return;
        }
        indicator.LocalScale = new(indicatorType == IndicatorType.LiveMissionMercenaryCamp
            ? CampScale
            : Helpers.FXLinear(distance, NearDistance, reach, tuning.IndicatorMaxScale, tuning.IndicatorMinScale, true));
        indicator.Target = swarmWorldPos;
        indicator.ShowMark(mark);
        indicator.UpdateIndicatorStrength(boidCount, own.GetGroupBoidCount());
        PointAt(indicator, place, indicatorType == IndicatorType.EmojiReaction ? BorderOffsetOfEmojis : BorderOffset);
    }

    /// <summary>The picture that marks the golden goat or the army being hunted; null for other armies.</summary>
    static string? MarkOf(int armyId) =>
        SwarmsController.Instance?.GetSwarmGroupByID(armyId) is { IsGoldenGoat: true } ? "contest/GoldenGoat"
        : EventController.IsHunted(armyId) ? HeadHuntNews.Sign
        : null;

    SwarmIndicator? GetSwarmIndicator(int groupId, IndicatorType indicatorType)
    {
        if (!swarmIndicators.TryGetValue(groupId, out var indicator) && CreateNewSwarmIndicator(groupId, indicatorType) is { } created)
        {
            swarmIndicators.Add(groupId, indicator = created);
            Area.Children.Add(created);
        }
        return indicator;
    }

    /// <summary>Creates an indicator; null for a type that has no picture.</summary>
    static SwarmIndicator? CreateNewSwarmIndicator(int groupId, IndicatorType indicatorType) => indicatorType switch
    {
        IndicatorType.Army => OfArmy(SwarmsController.Instance?.GetSwarmGroupByID(groupId)),
        _ => Array.Find(Conquest.All, kind => kind.AtEdge?.Indicator == indicatorType) is { AtEdge: { } look } prize
            ? new(Color.Of(look.Color), new Image { Picture = PictureOf(prize), Size = new(56, 56) })
            : null,
    };

    static Picture? PictureOf(Conquest prize) => prize.Goal is { } goal ? SpritePool.Instance.GetMissionSprite(goal) : Pictures.Find(prize.Sign);

    static SwarmIndicator OfArmy(SwarmGroupController? army) =>
        new(army?.GroupColor ?? Color.White, new Image { Picture = army?.SoldierFigure.Portrait, Size = new(64, 64) }, new SwarmStrength());

    void IFrame.Frame()
    {
        foreach (var indicator in swarmIndicators.Values)
            indicator.Glide();
    }

    /// <summary>Adds a special indicator for the target with this id.</summary>
    public void Add(int id, SwarmIndicator indicator)
    {
        swarmIndicators.Add(id, indicator);
        Area.Children.Add(indicator);
    }

    /// <summary>Hides an indicator until the next report.</summary>
    public void DisableSwarmInidicator(int groupId)
    {
        if (swarmIndicators.TryGetValue(groupId, out var indicator))
            indicator.IsActiveSelf = false;
    }

    /// <summary>Removes the indicator of an army or object that is gone.</summary>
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
