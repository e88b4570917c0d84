namespace Skirmora.SwarmLogic;

/// <summary>The goat's body, which runs into swarms and bombs. The area of its explosion is larger.</summary>
public sealed class TerrorGoatCollider(TerrorGoat goat) : Component, IContactBegin
{
    /// <summary>The id of the army that sent the goat.</summary>
    public int GroupId => goat.ArmyId;

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<BombTrigger>() is { } trigger)
            trigger.Bomb.TriggerBombByAttack(goat.ArmyId);
        else if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: { } swarm })
            goat.RunInto(swarm);
    }
}
