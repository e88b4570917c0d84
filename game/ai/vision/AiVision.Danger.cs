namespace Skirmora;

// Decides which enemies are dangerous, and who is facing whom.
public sealed partial class AiVision
{
    /// <summary>An enemy counts as coming towards the army if its course is less than this many degrees off.</summary>
    public const float Approach = 45;

    /// <summary>Whether an enemy is dangerous: usually if it is stronger than the whole army, and either near or coming towards it.</summary>
    /// <param name="onlyStrength">Whether to ignore where the enemy is and where it is facing.</param>
    public bool IsEnemySwarmDangerous(SwarmController enemy, bool onlyStrength)
    {
        if (enemy.ParentGroup is not { IsGoldenGoat: false } enemyArmy || enemyArmy == army)
            return false;
        // The golden goat loses against everybody, so for it, any enemy that is near or coming towards it is dangerous.
        if (army.IsGoldenGoat)
            return onlyStrength || IsEnemyFacingMe(army, enemy) || GetRealDistanceToEnemySwarm(enemy) <= zones.DangerDistance;
        if (HasPowerFistActive(army))
            return HasPowerFistActive(enemyArmy) && enemyArmy.GetGroupStrength() > army.GetGroupStrength();
        return HasPowerFistActive(enemyArmy) || enemy.GetSwarmStrength() > army.GetGroupStrength()
            && (onlyStrength || IsEnemyFacingMe(army, enemy) || GetRealDistanceToEnemySwarm(enemy) <= zones.DangerDistance);
    }

    /// <summary>Whether the army has a power star, which lets it win every fight.</summary>
    static bool HasPowerFistActive(SwarmGroupController army) =>
        army.GetSwarms().Exists(static swarm => swarm.CurrentSubSwarmState == SwarmController.SubSwarmState.PowerStar);

    /// <summary>Whether the army is walking or facing towards an enemy.</summary>
    /// <param name="fov">The largest deviation to each side, in degrees.</param>
    public static bool IsFacingEnemy(SwarmGroupController army, SwarmController enemy, float fov) =>
        IsFacing(army.GetGroupCenter(), army.GetSwarmDirection(), enemy.GetSwarmPosition(), fov);

    public static bool IsFacingEnemy(SwarmController mine, SwarmController enemy, float fov) =>
        IsFacing(mine.GetSwarmPosition(), mine.GetSwarmDirection(), enemy.GetSwarmPosition(), fov);

    public static bool IsEnemyFacingMe(SwarmGroupController army, SwarmController enemy, float fov = Approach) =>
        IsFacing(enemy.GetSwarmPosition(), enemy.GetSwarmDirection(), army.GetGroupCenter(), fov);

    /// <summary>An army that has no direction yet, or is at the same place as the other army, counts as facing sideways.</summary>
    static bool IsFacing(Vector3 from, Vector3 direction, Vector3 to, float fov) => AngleBetween(to - from, direction) < fov;

    /// <summary>The angle between two directions, from 0 to 180 degrees; 90 if one of them has no length.</summary>
    public static float AngleBetween(Vector3 one, Vector3 other) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(one.Direction(), other.Direction()), -1, 1)));
}
