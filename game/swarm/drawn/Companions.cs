using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>The units that accompany a swarm's soldiers, such as a dragon or a catapult. Each swarm in view shows all that the army has.</summary>
public sealed class Companions(IDrawnSwarm swarm, Troop troop)
{
    static readonly PoolType[] Kinds = [PoolType.Goat, PoolType.Dragon, PoolType.Ballista, PoolType.Catapult];

    /// <summary>The highest strength of an army that a dragon would half hide. Such an army has up to 20 soldiers.</summary>
    const int StrengthOfSmall = 1;

    /// <summary>How much higher a dragon flies above a small army, in units.</summary>
    const float HeightAboveSmall = 3.5f;

    readonly List<Boid> units = [];

    /// <summary>Adds and removes units, so that there is one of each kind that the army has.</summary>
    public void Show()
    {
        if (!troop.IsSeen)
            return;
        Show(PoolType.GoldenGoat, swarm.IsGoldenGoat);
        foreach (var kind in Kinds)
            Show(kind, !swarm.IsGoldenGoat && swarm.HasCompanion(kind));
    }

    void Show(PoolType kind, bool isThere)
    {
        var unit = Find(kind);
        if (isThere && unit == null && troop.Draw(kind, SlotOf(kind, swarm.GetSwarmStrength())) is { } newcomer)
            units.Add(newcomer);
        else if (!isThere && unit != null)
        {
            units.Remove(unit);
            unit.Release();
        }
    }

    Boid? Find(PoolType kind)
    {
        for (var i = 0; i < units.Count; i++)
            if (units[i].Kind == kind)
                return units[i];
        return null;
    }

    /// <summary>Makes all these units die after this many seconds, as the soldiers do.</summary>
    internal void Fall(float delay)
    {
        for (; units.Count > 0; units.RemoveAt(units.Count - 1))
            units[^1].Kill(Balancing.Instance.DeathAnimationTimeToWait, delay);
    }

    public void RemoveAll()
    {
        for (var i = 0; i < units.Count; i++)
            units[i].Release();
        units.Clear();
    }

    /// <summary>The position of the unit of this kind; the swarm's position if there is none.</summary>
    public Vector3 PositionOf(PoolType kind) =>
        swarm.GetSwarmPosition() + (Find(kind)?.CurrentLocalPosition ?? Vector3.Zero);

    internal void Spread()
    {
        for (var i = 0; i < units.Count; i++)
            if (SlotOf(units[i].Kind, swarm.GetSwarmStrength()) is var slot && slot != units[i].CurrentLocalPosition)
                units[i].WalkTo(troop, slot);
    }

    internal void SetAnimation(SwarmAnimation animation, Vector3 direction)
    {
        for (var i = 0; i < units.Count; i++)
            units[i].SetAnimation(animation, direction);
    }

    internal void SetAlpha(float alpha)
    {
        for (var i = 0; i < units.Count; i++)
            units[i].SetAlpha(alpha);
    }

    /// <summary>The place of a unit of this kind: at the bottom for machines, at the top left for the goat, and in the centre for all others.</summary>
    /// <param name="strength">The swarm's strength. In stronger swarms the units are farther from the centre.</param>
    static Vector3 SlotOf(PoolType kind, int strength)
    {
        var away = Balancing.Instance.SwarmRadius[strength] * Helpers.FXLinear(strength, 0, 10, 0.8f, 0.45f, false);
        return kind switch
        {
            PoolType.Catapult => new(-away, 0, -away),
            PoolType.Ballista => new(away, 0, -away),
            PoolType.Goat => new(-away, 0, away),
            PoolType.Dragon when strength <= StrengthOfSmall => new(0, HeightAboveSmall, 0),
            _ => Vector3.Zero,
        };
    }
}
