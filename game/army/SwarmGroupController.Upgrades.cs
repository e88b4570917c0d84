using PointIncreaseSource = Skirmora.LeaderboardController.PointIncreaseSource;

namespace Skirmora.SwarmLogic;

// The factors by which the army differs from the plain game, and its points.
public sealed partial class SwarmGroupController
{
    /// <summary>The factors that the army came with; potions add to them for a while.</summary>
    ArmyUpgradeEffect initSwamUpgrades = new(basic: true);

    /// <summary>Won by the swarms, but not enough for a point yet.</summary>
    int scoreBelowPoint;

    /// <summary>The factors that hold now.</summary>
    public ArmyUpgradeEffect SwarmUpgrades
    {
        get;
        set
        {
            field = value;
            foreach (var swarm in swarms)
                swarm.UpdateArmyUpgrades(value);
            OnSwarmUpgradesChanged.Raise(groupID);
        }
    } = new(basic: true);

    public ArmyUpgradeEffect GetSwarmUpgrades() => SwarmUpgrades;

    /// <summary>The potion that the army has drunk; 0 for none.</summary>
    public int ActiveBuffId { get; private set; }

    /// <summary>Drinks a potion. Every package names it, so one that works already changes nothing.</summary>
    public void AddPotionBuff(int buffId) => ActiveBuffId = buffId;

    /// <summary>Points for soldiers that one of the swarms has won.</summary>
    public void UpdateSwarmScore(int scoreToAdd, PointIncreaseSource source)
    {
        if (LeaderboardController.Instance == null)
        {
            Log.Debug("LeaderboardController is null");
            return;
        }
        if (!IsOwner())
            return;
        // A few soldiers are worth less than a point, so they wait for others.
        scoreBelowPoint += scoreToAdd;
        var factor = Balancing.Instance.ScoreToPointsFactor;
        var scoreOfPoints = (int)MathF.Round(MathF.Floor(scoreBelowPoint * factor) / factor);
        scoreBelowPoint -= scoreOfPoints;
        AddScore(scoreOfPoints, kill: 0, death: 0, source);
    }

    void AddScore(int score, int kill, int death, PointIncreaseSource source)
    {
        if (isPlayerGroup)
            LeaderboardController.Instance?.AddScoreToPlayer(groupID, shared.Owner?.UserId ?? "", score, kill, death, 0, source);
        else
            LeaderboardController.Instance?.AddScoreToBot(groupID, GetPlayerName(), score, kill, death, 0, PointIncreaseSource.Mercenary);
    }
}
