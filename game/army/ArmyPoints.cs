namespace Skirmora.SwarmLogic;

/// <summary>Enters in the score table what the army wins and loses.</summary>
public sealed class ArmyPoints(SwarmGroupController army)
{
    /// <summary>A player's allowance outlasts the army, as their points do.</summary>
    Allowance Gains => field ??=
        army.IsPlayerGroup() && army.Owner is { } player && LeaderboardController.Instance is { } table ? table.GainsOf(player.UserId) : MeasureGains();

    /// <summary>Won by the swarms, but not enough for a point yet.</summary>
    int scoreBelowPoint;

    /// <summary>
    /// Three times what the best armies win in their best minutes. A master can make up fights, hits and defeats that all seem possible, but no more
    /// of them than that.
    /// </summary>
    public static Allowance MeasureGains() => new(aSecond: 6, atOnce: 800);

    /// <summary>Counts soldiers that one of the swarms has won. A few are worth less than a point, so they wait for more.</summary>
    public void AddSoldiers(int count, PointIncreaseSource source)
    {
        if (LeaderboardController.Instance == null)
        {
            Log.Debug("LeaderboardController is null");
            return;
        }
        scoreBelowPoint += count;
        var factor = Balancing.Instance.ScoreToPointsFactor;
        var scoreOfPoints = (int)MathF.Round(MathF.Floor(scoreBelowPoint * factor) / factor);
        scoreBelowPoint -= scoreOfPoints;
        Add(scoreOfPoints, kill: 0, death: 0, source);
    }

    /// <summary>A ranged attack has cost others this many soldiers. A goat scores the same for each swarm that it hits.</summary>
    public void AddHit(int soldiers, HitByType hitByType)
    {
        switch (hitByType)
        {
            case HitByType.TerrorGoat: AddSoldiers(Balancing.Instance.HeroTerrorGoatHitSwarmScore, PointIncreaseSource.TerrorGoatAttack); break;
            case HitByType.TerrorGoatBomb: AddSoldiers(Balancing.Instance.HeroTerrorGoatBombHitSwarmScore, PointIncreaseSource.TerrorGoatAttack); break;
            default: AddSoldiers(soldiers, PointIncreaseSource.RangeAttack); break;
        }
    }

    public void AddKill() => Add(Balancing.Instance.PointsPerKill, kill: 1, death: 0, PointIncreaseSource.EnemyKilled);

    public void AddDeath() => Add(0, kill: 0, death: 1, PointIncreaseSource.Mercenary);

    /// <summary>The points that were at stake in a contest.</summary>
    public void AddPot(int points) => Add(points, kill: 0, death: 0, PointIncreaseSource.LiveMission);

    void Add(int score, int kill, int death, PointIncreaseSource source)
    {
        if (source != PointIncreaseSource.LiveMission && !Multiplayer.Client.Room.IsMaster && !Gains.Take(score * Balancing.Instance.ScoreToPointsFactor, Time.Real))
            return;
        var (table, id) = (LeaderboardController.Instance, army.GetGroupID());
        if (army.IsPlayerGroup())
            table?.AddScoreToPlayer(id, army.Owner?.UserId ?? "", score, kill, death, 0, source);
        else
            table?.AddScoreToBot(id, army.GetPlayerName(), score, kill, death, 0, source);
    }
}
