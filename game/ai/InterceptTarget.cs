namespace Skirmora;

/// <summary>Works out where a walker meets a target if both keep their course.</summary>
public static class InterceptTarget
{
    /// <summary>Speeds and their squares count as 0 below this.</summary>
    const float Slight = 0.001f;

    /// <summary>Where to aim: ahead of the target, by as far as it moves until it is reached.</summary>
    /// <param name="shotSpeed">The speed at which the distance is covered, in units per second.</param>
    public static Vector3 FirstOrderIntercept(
        Vector3 interceptorPosition, Vector3 interceptorVelocity, float shotSpeed, Vector3 targetPosition, Vector3 targetVelocity)
    {
        var velocity = targetVelocity - interceptorVelocity;
        return targetPosition + velocity * FirstOrderInterceptTime(shotSpeed, targetPosition - interceptorPosition, velocity);
    }

    /// <summary>Seconds until a shot meets the target, which is given relative to the shooter; 0 if it never does.</summary>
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
