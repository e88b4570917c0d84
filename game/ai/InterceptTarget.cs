namespace Skirmora;

/// <summary>Calculates where to meet a moving target that keeps its course.</summary>
public static class InterceptTarget
{
    /// <summary>Speeds and squared speeds below this count as 0.</summary>
    const float Slight = 0.001f;

    /// <summary>The point to aim at in order to hit the moving target.</summary>
    /// <param name="shotSpeed">The speed of whatever is to reach the target, in units per second.</param>
    public static Vector3 FirstOrderIntercept(
        Vector3 interceptorPosition, Vector3 interceptorVelocity, float shotSpeed, Vector3 targetPosition, Vector3 targetVelocity)
    {
        var velocity = targetVelocity - interceptorVelocity;
        return targetPosition + velocity * FirstOrderInterceptTime(shotSpeed, targetPosition - interceptorPosition, velocity);
    }

    /// <summary>
    /// How many seconds it takes until a shot hits the target; 0 if it never does. The target's place and velocity are relative to the shooter.
    /// </summary>
    public static float FirstOrderInterceptTime(float shotSpeed, Vector3 targetRelativePosition, Vector3 targetRelativeVelocity)
    {
        var speedSquared = targetRelativeVelocity.LengthSquared();
        if (speedSquared < Slight)
            return 0;
        // Solves this equation for the time t: |position + velocity t| = shotSpeed t
        var a = speedSquared - shotSpeed * shotSpeed;
        var halfB = Vector3.Dot(targetRelativeVelocity, targetRelativePosition);
        var c = targetRelativePosition.LengthSquared();
        if (MathF.Abs(a) < Slight)
            return halfB < 0 ? -c / (2 * halfB) : 0;
        var root = MathF.Sqrt(halfB * halfB - a * c);
        if (float.IsNaN(root))
            return 0;
        var (one, other) = ((-halfB + root) / a, (-halfB - root) / a);
        return Math.Max(0, one > 0 && other > 0 ? Math.Min(one, other) : Math.Max(one, other));
    }
}
