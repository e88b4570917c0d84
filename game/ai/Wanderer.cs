using Skirmora.Environments;
using Skirmora.SwarmLogic;

namespace Skirmora;

/// <summary>Leads an army about without an aim.</summary>
public sealed class Wanderer(SwarmGroupController army) : Component
{
    protected override void Activated() => Wander();

    void Wander()
    {
        if (army.IsOwner() && army.IsAlive() && EnvironmentController.Instance is { } field)
            army.MoveToPoint(field.GetFreePoint());
        After(Dice.Rules.Float(3, 6), Wander);
    }
}
