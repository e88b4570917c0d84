namespace Skirmora.SwarmLogic;

// The states of a swarm. Most of them are sent to other peers as numbers.
public sealed partial class SwarmController
{
    /// <summary>What a swarm or an army is doing.</summary>
    public enum SwarmState : byte
    {
        Normal,
        Split,
        RangeAttack,
        HeroRangeAttack,
        Spawn,
        Teleport,
        TerrorGoat,
        GoldenGoat,
    }

    /// <summary>How a swarm is protected.</summary>
    public enum SubSwarmState : byte
    {
        Invincible,
        Normal,
        PowerStar,
        GoldenGoat,
    }

    /// <summary>The kinds of attack, apart from direct fights and swords.</summary>
    public enum HitByType : byte
    {
        None,
        RangeAttack,
        HeroRangeAttack,
        Bomb,
        BombByRangeAttack,
        PoisonCloud,
        Dragon,
        TerrorGoat,
        TerrorGoatBomb,
        Landing,
    }

    public enum FightType : byte
    {
        None,
        Direct,
        Sword,
    }

    /// <summary>The animations of the soldiers.</summary>
    public enum SwarmAnimation : byte
    {
        Idle,
        Move,
        Fight,
        RangeAttack,
        BoidDeath,
        Collect,
        TeleportStart,
        TeleportEnd,
        Fire,
    }
}
