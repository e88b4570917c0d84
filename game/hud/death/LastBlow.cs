namespace Skirmora.UI;

/// <summary>Records what last hit the player's army, to explain its death.</summary>
public sealed class LastBlow : Component
{
    public enum Reason
    {
        /// <summary>Nothing has struck the army since it entered the battle.</summary>
        Unknown,

        /// <summary>The enemy was larger.</summary>
        Larger,

        /// <summary>The enemy wasn't larger, but came from behind.</summary>
        Behind,

        /// <summary>The army had only just entered the battle or respawned.</summary>
        Early,

        /// <summary>Both armies were equally strong.</summary>
        Equal,

        /// <summary>The enemy had a power star.</summary>
        Star,

        /// <summary>The army was the golden goat.</summary>
        Goat,
        Sword,
        Arrows,
        Bomb,
        Dragon,
        Hero,

        /// <summary>The army's own arrows, bomb or hero.</summary>
        OwnAttack,
    }

    /// <summary>If the army isn't hit for this many seconds, the next hit counts as a new fight.</summary>
    const float Pause = 8;

    /// <summary>For this many seconds after the start or a respawn, an army can hardly have gathered any soldiers.</summary>
    const float StartTime = 15;

    double startedAt, struckAt = double.NegativeInfinity;

    /// <summary>
    /// Why the army is losing the current fight, judged at the first hit. At later hits it has already lost soldiers, so the comparison would be
    /// misleading.
    /// </summary>
    Reason fight;

    public static LastBlow? Instance { get => field.OrNone(); private set; }

    public Reason Why { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnSwarmReceiveDamage, HandleOnSwarmReceiveDamage);
        Hear(SwarmController.OnSwarmHitBySword, HandleOnSwarmHitBySword);
        Hear(SwarmGroupController.OnStruckByHero, _ => Why = Reason.Hero);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn) => (startedAt, struckAt, Why) = (Time.Now, double.NegativeInfinity, Reason.Unknown);

    void HandleOnSwarmReceiveDamage(SwarmController swarm, SwarmController enemy, int damage)
    {
        if (Time.Now - struckAt > Pause)
            fight = Judge(swarm, enemy, damage);
        (Why, struckAt) = (fight, Time.Now);
    }

    Reason Judge(SwarmController swarm, SwarmController enemy, int damage)
    {
        if (swarm.IsGoldenGoat)
            return Reason.Goat;
        if (enemy.CurrentSubSwarmState == SwarmController.SubSwarmState.PowerStar)
            return Reason.Star;
        var lead = LevelBefore(enemy, damage) - swarm.GetSwarmStrength();
        return swarm.WasStruckFromBehind || lead == 0 && !AiVision.IsFacingEnemy(swarm, enemy, fov: 90) ? Reason.Behind
            : Time.Now - startedAt < StartTime ? Reason.Early
            : lead <= 0 ? Reason.Equal
            : Reason.Larger;
    }

    /// <summary>The winner's strength level before the fight, without the soldiers it has just won.</summary>
    static int LevelBefore(SwarmController winner, int won) =>
        SwarmController.GetSwarmStrength(winner.GetCurrentBoidCount() - (winner.WasFull ? 0 : won));

    void HandleOnSwarmHitBySword(int armyId)
    {
        if (armyId == Multiplayer.Client.LocalPlayer.Actor)
            Why = Reason.Sword;
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool wasPlayer, HitByType hitBy)
    {
        if (victimId != Multiplayer.Client.LocalPlayer.Actor || hitBy == HitByType.None)
            return;
        Why = killerId == victimId ? Reason.OwnAttack : hitBy switch
        {
            HitByType.RangeAttack => Reason.Arrows,
            HitByType.Bomb or HitByType.BombByRangeAttack => Reason.Bomb,
            HitByType.Dragon => Reason.Dragon,
            _ => Reason.Hero,
        };
    }
}
