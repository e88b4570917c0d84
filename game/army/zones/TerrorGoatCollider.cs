namespace Skirmora.SwarmLogic;

/// <summary>The goat itself, within the area of its explosion: it runs into swarms and bombs.</summary>
public sealed class TerrorGoatCollider(TerrorGoat goat) : Component, IContactBegin
{
    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<BombTrigger>() is { } trigger)
            trigger.Bomb.TriggerBombByAttack(0, goat.ArmyId);
        else if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: { } swarm })
            goat.RunInto(swarm);
    }
}
