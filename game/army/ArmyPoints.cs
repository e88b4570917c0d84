namespace Skirmora.SwarmLogic;

/// <summary>Enters the army's points, kills and deaths in the score table.</summary>
public sealed class ArmyPoints(SwarmGroupController army)
{
    /// <summary>Limits how fast the army can score. A player keeps the same allowance with a new army, just as they keep their points.</summary>
    Allowance Gains => field ??=
        army.IsPlayerGroup() && army.Owner is { } player && LeaderboardController.Instance is { } table ? table.GainsOf(player.UserId) : MeasureGains();

    /// <summary>Soldiers won that don't make up a whole point yet.</summary>
    int scoreBelowPoint;

    /// <summary>
    /// Three times what the best armies score in their best minutes. This limits what a cheating master can gain by inventing plausible fights.
    /// </summary>
    public static Allowance MeasureGains() => new(aSecond: 6, atOnce: 800);

    /// <summary>Gives the army points for soldiers that a swarm has won. Fractions of a point are kept for the next time.</summary>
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

    /// <summary>
    /// Gives points for a hit by an area attack, according to its damage, even if a shield absorbs it. Hits by a terror goat give a fixed number.
    /// </summary>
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

    /// <summary>Adds the points that the army has won in a contest.</summary>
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
