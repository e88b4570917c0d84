namespace Skirmora.SwarmLogic;

/// <summary>One swarm of soldiers.</summary>
public sealed class SwarmController : Component
{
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
    }
}
