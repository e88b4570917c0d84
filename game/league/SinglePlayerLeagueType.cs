namespace Skirmora;

/// <summary>What earns points in a league for single players: winning a certain contest, or certain kills.</summary>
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
