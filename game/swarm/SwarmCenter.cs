namespace Skirmora.SwarmLogic;

/// <summary>The part of a swarm that turns with its direction and grows with its strength. It holds the swarm's volumes.</summary>
public sealed class SwarmCenter : Component
{
    const float LeastSize = 0.1f;

    /// <summary>The swarm stops turning when it is within this many degrees of its target angle.</summary>
    const float Aligned = 0.5f;

    float targetAngle;
    float turningSpeed;

    /// <summary>Raised with the swarm's id and its new radius.</summary>
    public static Signal<int, float> OnUpdateSwarmColliderSize { get; } = new();

    public void UpdateColliderSize(float radius)
    {
        var size = Math.Max(LeastSize, radius);
        Object.LocalScale = new(size, 1, size);
        OnUpdateSwarmColliderSize.Raise(Object.GetInParents<SwarmController>()!.GetSwarmId(), size);
    }

    /// <summary>Starts turning towards a direction. Swarms with more soldiers turn more slowly.</summary>
    public void TurnTo(Vector3 direction, int boidCount)
    {
        if (direction.Length() <= 0.001f)
            return;
        targetAngle = direction.Angle();
        turningSpeed = RotationSpeed(boidCount);
    }

    static float RotationSpeed(int boidCount)
    {
        var tuning = Balancing.Instance;
        return boidCount switch
        {
            < 20 => tuning.RotationSpeedTill20,
            < 40 => tuning.RotationSpeedTill40,
            < 80 => tuning.RotationSpeedTill80,
            < 120 => tuning.RotationSpeedTill120,
            < 200 => tuning.RotationSpeedTill200,
            < 300 => tuning.RotationSpeedTill300,
            < 400 => tuning.RotationSpeedTill400,
            < 500 => tuning.RotationSpeedTill500,
            _ => tuning.RotationSpeedOver500,
        };
    }

    /// <summary>Turns by one step. The steps get smaller near the target angle.</summary>
    public void Turn()
    {
        var left = MathF.IEEERemainder(targetAngle - Object.LocalAngle, 360);
        if (MathF.Abs(left) < Aligned)
            return;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(left / 2));
        var share = Math.Min(1, turningSpeed * Time.Step);
        Object.LocalAngle += float.RadiansToDegrees(2 * MathF.Atan2(share * sin, 1 - share + share * cos));
    }
}
