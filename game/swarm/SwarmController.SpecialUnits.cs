using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.SwarmLogic;

// Machines and beasts that go with the soldiers. The army says which it has; each swarm in view shows them.
public sealed partial class SwarmController
{
    /// <summary>Shows what the army has, unless something stands there already.</summary>
    public void CheckSpecialBoids()
    {
        if (ParentGroup is not { } army || specialBoids.Count > 0)
            return;
        if (IsGoldenGoat)
        {
            AddSpecialBoid(PoolType.GoldenGoat, strength);
            return;
        }
        if (army.HasGoat)
            AddSpecialBoid(PoolType.Goat, strength);
        if (army.HasDragon)
            AddSpecialBoid(PoolType.Dragon, strength);
        if (army.HasBallista)
            AddSpecialBoid(PoolType.Ballista, strength);
        if (army.HasCatapult)
            AddSpecialBoid(PoolType.Catapult, strength);
    }

    public void AddSpecialBoid(PoolType boidType, int currentSwarmStrength)
    {
        if (IsVisible && Draw(boidType, SpecialSlot(boidType, currentSwarmStrength)) is { } unit)
            specialBoids.Add(unit);
    }

    public void RemoveSpecialBoid(PoolType boidType)
    {
        for (var i = specialBoids.Count - 1; i >= 0; i--)
            if (specialBoids[i].Kind == boidType)
            {
                specialBoids[i].Release();
                specialBoids.RemoveAt(i);
            }
    }

    public void RemoveSpecialBoids()
    {
        for (var i = 0; i < specialBoids.Count; i++)
            specialBoids[i].Release();
        specialBoids.Clear();
    }

    /// <summary>Where the unit of that kind stands; the swarm's own place when it has none.</summary>
    public Vector3 GetSpecialBoidPosition(PoolType boidType) =>
        currentPosition + (specialBoids.Find(unit => unit.Kind == boidType)?.CurrentLocalPosition ?? Vector3.Zero);

    void UpdateSpecialBoidPosition()
    {
        for (var i = 0; i < specialBoids.Count; i++)
            specialBoids[i].WalkTo(this, SpecialSlot(specialBoids[i].Kind, strength));
    }

    /// <summary>Machines stand behind, a goat ahead, and who flies or is alone in the middle.</summary>
    static Vector3 SpecialSlot(PoolType kind, int strength)
    {
        var away = Balancing.Instance.SwarmRadius[strength] * Helpers.FXLinear(strength, 0, 10, 0.8f, 0.45f, false);
        return kind switch
        {
            PoolType.Catapult => new(-away, 0, -away),
            PoolType.Ballista => new(away, 0, -away),
            PoolType.Goat => new(-away, 0, away),
            _ => Vector3.Zero,
        };
    }
}
