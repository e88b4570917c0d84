namespace Skirmora.ConquerObjects;

/// <summary>A kind of thing that armies can win on the map, with all that differs by kind.</summary>
/// <param name="Place">The maps list its places under this name.</param>
/// <param name="Sign">The picture that hangs above it and tells what there is to win.</param>
/// <param name="Goal">Quests and statistics count it as that.</param>
/// <param name="Sound">Whoever wins it hears that.</param>
public sealed record Conquest(ConquerType Type, string Place, string Sign, MissionTarget Goal, SoundId Sound)
{
    public static readonly Conquest[] All =
    [
        new(ConquerType.MercenaryCamp, "camp", "soldier/free/idle/down-right/0", MissionTarget.Camp, SoundId.MercenaryCamp)
        {
            ForEachPlace = ConquerTemplates.BuildCamp, IsClosedToGoat = true, AtEdge = (IndicatorType.LiveMissionMercenaryCamp, 0xFF7A4A),
        },
        new(ConquerType.RuneStone, "rune-stone", "icon/rune-stone", MissionTarget.RuneStone, SoundId.EnergyGain)
        {
            ForEachPlace = ConquerTemplates.BuildRuneStone, IsClosedToGoat = true,
        },
        new(ConquerType.Treasure, "treasure", "icon/coin", MissionTarget.Treasure, SoundId.TreasureChest)
        {
            ForEachPlace = ConquerTemplates.BuildTreasure, PaysPlayersOnly = true, AtEdge = (IndicatorType.Treasure, 0xFFD84A),
        },
        new(ConquerType.PowerUp, "shrine", "power-up/any", MissionTarget.PowerUp, SoundId.TakePotion)
        {
            ForAllPlaces = PowerUpController.Build, IsClosedToGoat = true,
        },
        new(ConquerType.TreasureSkill, "card-treasure", "icon/cards", MissionTarget.Treasure, SoundId.EnergyGain)
        {
            ForAllPlaces = ConquerTemplates.BuildCardTreasure, PaysPlayersOnly = true, AtEdge = (IndicatorType.Treasure, 0xFFD84A),
        },
    ];

    static readonly Dictionary<ConquerType, Conquest> ByType = All.ToDictionary(static kind => kind.Type);

    /// <summary>Builds what stands at each of its places from the start.</summary>
    public Func<SceneObject>? ForEachPlace { get; init; }

    /// <summary>Instead: builds one thing for all its places, which wanders between them or lets others rise there.</summary>
    public Func<IReadOnlyList<Vector3>, SceneObject>? ForAllPlaces { get; init; }

    /// <summary>Whoever carries the golden goat can't have this.</summary>
    public bool IsClosedToGoat { get; init; }

    /// <summary>Bots have no use for it, and go for everything else.</summary>
    public bool PaysPlayersOnly { get; init; }

    /// <summary>The edge of the screen may point to it, in that colour.</summary>
    public (IndicatorType Indicator, uint Color)? AtEdge { get; init; }

    public static Conquest Of(ConquerType type) => ByType[type];
}
