namespace Skirmora.Pickups;

/// <summary>While the army has a magnet, enlarges the volume with which a swarm picks up free soldiers.</summary>
public sealed class PowerUpBoidMagnet : Component
{
    SwarmController swarm = null!;

    Action Disable => field ??= DisablePowerUp;

    protected override void Created()
    {
        swarm = Object.GetInParents<SwarmController>()!;
        HearWhenOn(PowerUpManager.OnPowerUpUsed, HandleOnPowerUpUsed);
    }

    protected override void Activated() => Follow();

    protected override void Deactivated() => DisablePowerUp();

    void HandleOnPowerUpUsed(SwarmGroupController army, PowerUpType powerUp, Vector3 origin)
    {
        if (powerUp == PowerUpType.BoidMagnet && army == swarm.ParentGroup)
            Follow();
    }

    void Follow()
    {
        var seconds = swarm.ParentGroup?.CurrentPowerUpManager.MagnetTimeLeft ?? 0;
        Cancel(Disable);
        if (seconds <= 0)
            return;
        Object.LocalScale = new(Balancing.Instance.PowerUpBoidMagnetDistanceIncreaseFactor);
        After(seconds, Disable);
    }

    void DisablePowerUp() => Object.LocalScale = Vector3.One;
}
