namespace Skirmora.SwarmLogic;

/// <summary>The badge that shows a swarm's strength level.</summary>
public sealed class SwarmStrength : Image
{
    public enum SwarmStrengthChangeType
    {
        LevelUp,
        LevelDown,
        None,
    }

    /// <summary>Seconds from the start of the animation until the new level appears.</summary>
    public const float SwellTime = 0.2f;

    static readonly Picture Danger = Pictures.Find("badge/red"), Rival = Pictures.Find("badge/yellow"), Prey = Pictures.Find("badge/green");

    readonly Caption level = new("1", 40);
    int targetLevel;
    bool isChanging;

    public SwarmStrength() : base("level")
    {
        Size = new(64, 64);
        Children.Add(level);
    }

    Action Turn => field ??= ShowLevel;

    /// <summary>The strength level for this many soldiers, from 0 to 9.</summary>
    public static int GetSwarmStrength(int boidCount)
    {
        var limits = Balancing.Instance.MaxCollectableBoids;
        var level = limits.Count - 1;
        while (level > 0 && limits[level - 1] >= boidCount)
            level--;
        return Math.Max(0, level);
    }

    /// <summary>Shows the level of this many soldiers, with an animation if it has risen or fallen.</summary>
    /// <param name="delay">Seconds until the animation begins.</param>
    public void SetSwarmStrength(int boidCount, SwarmStrengthChangeType swarmStrengthChangeType, float delay = 0)
    {
        // A running animation continues, and ends with the new level.
        targetLevel = GetSwarmStrength(boidCount);
        if (swarmStrengthChangeType == SwarmStrengthChangeType.None)
        {
            if (!isChanging)
                ShowLevel();
            return;
        }
        isChanging = true;
        var size = swarmStrengthChangeType == SwarmStrengthChangeType.LevelUp ? 2 : 0.5f;
        this.StopTweens();
        this.Sequence().Pause(delay).Then(this.ScaleTo(size, SwellTime)).Then(Turn).Pause(0.15f)
            .Then(this.ScaleTo(1, 0.35f).Eased(Ease.OutBack));
    }

    /// <summary>
    /// Colours an enemy's badge by who would win a fight head-on: red for the enemy, green for the player, and yellow if both have the same level.
    /// </summary>
    /// <param name="ownLevel">The level of the player's army; -1 if the player has none.</param>
    public void SetThreat(int ownLevel) =>
        (Picture, Size) = (targetLevel > ownLevel ? Danger : targetLevel < ownLevel ? Prey : Rival, new(54, 54));

    void ShowLevel()
    {
        isChanging = false;
        level.Text = Phrase.Of($"{targetLevel + 1}");
    }
}
