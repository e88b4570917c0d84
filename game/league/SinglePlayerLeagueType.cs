namespace Skirmora;

/// <summary>The deeds that a league for single players counts.</summary>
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
