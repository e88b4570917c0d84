namespace Skirmora;

/// <summary>Finds where a walker meets a target when both keep their ways.</summary>
public static class InterceptTarget
{
    /// <summary>Speeds and squares of speeds below it count as none.</summary>
    const float Slight = 0.001f;

    /// <summary>Where to aim: at the target, ahead of it by as much as it moves away until it is reached.</summary>
    /// <param name="shotSpeed">Units a second at which the distance can be made up.</param>
    public static Vector3 FirstOrderIntercept(
        Vector3 interceptorPosition, Vector3 interceptorVelocity, float shotSpeed, Vector3 targetPosition, Vector3 targetVelocity)
    {
        var velocity = targetVelocity - interceptorVelocity;
        return targetPosition + velocity * FirstOrderInterceptTime(shotSpeed, targetPosition - interceptorPosition, velocity);
    }

    /// <summary>Seconds until a shot meets the target, as seen from where it is fired; 0 when it never does.</summary>
    public static float FirstOrderInterceptTime(float shotSpeed, Vector3 targetRelativePosition, Vector3 targetRelativeVelocity)
    {
        var speedSquared = targetRelativeVelocity.LengthSquared();
        if (speedSquared < Slight)
            return 0;
        // |position + velocity t| = shotSpeed t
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
