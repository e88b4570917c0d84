namespace Skirmora.ConquerObjects;

/// <summary>A kind of prize that armies can win on the map, with everything that differs by kind.</summary>
/// <param name="Place">The name under which maps list its places.</param>
/// <param name="Sign">The picture above it that shows what there is to win.</param>
/// <param name="Goal">The goal under which quests and statistics count it; null if they don't.</param>
/// <param name="Sound">The sound that the winner hears.</param>
public sealed record Conquest(ConquerType Type, string Place, string Sign, MissionTarget? Goal, SoundId Sound)
{
    public static readonly Conquest[] All =
    [
        new(ConquerType.MercenaryCamp, "camp", "soldier/free/idle/down-right/0", MissionTarget.Camp, SoundId.MercenaryCamp)
        {
            ForEachPlace = ConquerTemplates.BuildCamp, IsClosedToGoat = true, AtEdge = (IndicatorType.LiveMissionMercenaryCamp, 0x6B2A2E),
        },
        new(ConquerType.RuneStone, "rune-stone", Signs.RuneStone, MissionTarget.RuneStone, SoundId.EnergyGain)
        {
            ForEachPlace = ConquerTemplates.BuildRuneStone, IsClosedToGoat = true,
        },
        new(ConquerType.Treasure, "treasure", Signs.Gold, MissionTarget.Treasure, SoundId.TreasureChest)
        {
            ForEachPlace = ConquerTemplates.BuildTreasure, PaysPlayersOnly = true, AtEdge = (IndicatorType.Treasure, 0xFFD84A),
        },
        new(ConquerType.PowerUp, "shrine", "power-up/any", MissionTarget.PowerUp, SoundId.TakePotion)
        {
            ForAllPlaces = PowerUpController.Build, IsClosedToGoat = true,
        },
        new(ConquerType.TreasureSkill, "card-treasure", Signs.Cards, MissionTarget.Treasure, SoundId.EnergyGain)
        {
            ForAllPlaces = ConquerTemplates.BuildCardTreasure, PaysPlayersOnly = true, AtEdge = (IndicatorType.Treasure, 0xFFD84A),
        },
    ];

    static readonly Dictionary<ConquerType, Conquest> ByType = All.ToDictionary(static kind => kind.Type);

    /// <summary>Builds one prize of this kind. Called once for each place.</summary>
    public Func<SceneObject>? ForEachPlace { get; init; }

    /// <summary>Alternatively, builds a single object for all places, which moves between them or makes prizes appear there.</summary>
    public Func<IReadOnlyList<Vector3>, SceneObject>? ForAllPlaces { get; init; }

    /// <summary>Whether the golden goat can't win it.</summary>
    public bool IsClosedToGoat { get; init; }

    /// <summary>Whether only players gain from it, so that bots ignore it.</summary>
    public bool PaysPlayersOnly { get; init; }

    /// <summary>The indicator that points to it from the edge of the screen, and the indicator's colour; null for none.</summary>
    public (IndicatorType Indicator, uint Color)? AtEdge { get; init; }

    public static Conquest Of(ConquerType type) => ByType[type];
}
