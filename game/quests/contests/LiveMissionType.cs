namespace Skirmora.LiveMissions;

/// <summary>The contests within a match.</summary>
public enum LiveMissionType : byte
{
    None,
    MineMarathon,
    LastManStanding,
    KillerKing,
    GoldRush,
    ArrowFestival,
    CampRace,
    GoldenGoat,
}
