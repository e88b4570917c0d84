namespace Skirmora;

/// <summary>What earns points in a single-player league: winning a certain contest, or certain kills.</summary>
public enum SinglePlayerLeagueType
{
    None,
    MissionGoldenGoat,
    MissionGoldRush,
    MissionKillerKing,
    MissionCampRace,
    MissionLastManStanding,
    KillWithDragon,
    KillWithBomb,
    KillWithTerrorGoat,
    KillWithRangeAttack,
    Kills,
}
