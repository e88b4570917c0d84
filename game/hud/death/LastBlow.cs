namespace Skirmora.UI;

/// <summary>Remembers how the fight began that the player's army is in, so that the advice after its death fits.</summary>
public sealed class LastBlow : Component
{
    public enum Reason
    {
        /// <summary>The enemy was larger.</summary>
        Larger,

        /// <summary>The enemy was smaller, but came from behind.</summary>
        Behind,

        /// <summary>The army had only just come back.</summary>
        Early,

        /// <summary>Both were as strong.</summary>
        Equal,
    }

    /// <summary>Seconds after which a blow belongs to a new fight.</summary>
    const float Pause = 8;

    /// <summary>Seconds in which an army has hardly gathered anybody.</summary>
    const float StartTime = 15;

    double startedAt, struckAt = double.NegativeInfinity;

    public static LastBlow? Instance { get => field.OrNone(); private set; }

    public Reason Why { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnSwarmReceiveDamage, HandleOnSwarmReceiveDamage);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn) => (startedAt, struckAt) = (Time.Now, double.NegativeInfinity);

    void HandleOnSwarmReceiveDamage(SwarmController swarm, SwarmController enemy, int damage)
    {
        if (Time.Now - struckAt > Pause)
            Why = swarm.WasStruckFromBehind ? Reason.Behind
                : Time.Now - startedAt < StartTime ? Reason.Early
                : LevelBefore(enemy, damage) <= swarm.GetSwarmStrength() ? Reason.Equal
                : Reason.Larger;
        struckAt = Time.Now;
    }

    /// <summary>The winner has the soldiers already whom the loser is about to lose.</summary>
    static int LevelBefore(SwarmController winner, int won) =>
        SwarmController.GetSwarmStrength(winner.GetCurrentBoidCount() - (winner.WasFull ? 0 : won));
}
