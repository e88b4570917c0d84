namespace Skirmora.SwarmLogic;

/// <summary>The goat itself, within the area of its explosion: it runs into swarms and bombs.</summary>
public sealed class TerrorGoatCollider(TerrorGoat goat) : Component, IContactBegin
{
    /// <summary>The army that sent it.</summary>
    public int GroupId => goat.ArmyId;

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<BombTrigger>() is { } trigger)
            trigger.Bomb.TriggerBombByAttack(goat.ArmyId);
        else if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: { } swarm })
            goat.RunInto(swarm);
    }
}
