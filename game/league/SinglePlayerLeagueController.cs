namespace Skirmora;

/// <summary>Counts the kills or won contests that earn points in the player's single-player league.</summary>
public sealed class SinglePlayerLeagueController : Component
{
    [Unused] public static SinglePlayerLeagueController? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
    }

    static bool IsLocal(int player) => player == Multiplayer.Client.LocalPlayer.Actor;

    public void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        if (IsLocal(winnerId) && LiveMissionController.Instance?.GetCurrentLiveMissionType() is { } contest && contest == ContestOf(LeagueController.GetSinglePlayerLeagueType()))
            AddScore();
    }

    static LiveMissionType? ContestOf(SinglePlayerLeagueType league) => league switch
    {
        SinglePlayerLeagueType.MissionGoldenGoat => LiveMissionType.GoldenGoat,
        SinglePlayerLeagueType.MissionGoldRush => LiveMissionType.GoldRush,
        SinglePlayerLeagueType.MissionKillerKing => LiveMissionType.KillerKing,
        SinglePlayerLeagueType.MissionCampRace => LiveMissionType.CampRace,
        SinglePlayerLeagueType.MissionLastManStanding => LiveMissionType.LastManStanding,
        _ => null,
    };

    public void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (killerId != victimId && IsLocal(killerId) && Counts(LeagueController.GetSinglePlayerLeagueType(), hitByType))
            AddScore();
    }

    static bool Counts(SinglePlayerLeagueType league, HitByType hitByType) => league switch
    {
        SinglePlayerLeagueType.KillWithDragon => hitByType == HitByType.Dragon,
        SinglePlayerLeagueType.KillWithBomb => hitByType == HitByType.Bomb,
        SinglePlayerLeagueType.KillWithTerrorGoat => hitByType == HitByType.TerrorGoat,
        SinglePlayerLeagueType.KillWithRangeAttack => hitByType == HitByType.RangeAttack,
        SinglePlayerLeagueType.Kills => true,
        _ => false,
    };

    void AddScore()
    {
        if (Balancing.Instance.IsSinglePlayerLeagueActive)
            LeagueController.CountDeed();
    }
}
