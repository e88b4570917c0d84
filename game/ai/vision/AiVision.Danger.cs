namespace Skirmora;

// Which enemies a bot fears, and who is facing whom.
public sealed partial class AiVision
{
    /// <summary>An enemy within this many degrees is coming straight at the army.</summary>
    public const float Approach = 45;

    /// <summary>Whether an enemy is stronger than the whole army, and is near or coming at it.</summary>
    /// <param name="onlyStrength">Ignores where it is and where it is facing.</param>
    public bool IsEnemySwarmDangerous(SwarmController enemy, bool onlyStrength)
    {
        if (enemy.ParentGroup is not { IsGoldenGoat: false } enemyArmy || enemyArmy == army)
            return false;
        // Everybody beats the goat.
        if (army.IsGoldenGoat)
            return onlyStrength || IsEnemyFacingMe(army, enemy) || GetRealDistanceToEnemySwarm(enemy) <= zones.DangerDistance;
        if (HasPowerFistActive(army))
            return HasPowerFistActive(enemyArmy) && enemyArmy.GetGroupStrength() > army.GetGroupStrength();
        return HasPowerFistActive(enemyArmy) || enemy.GetSwarmStrength() > army.GetGroupStrength()
            && (onlyStrength || IsEnemyFacingMe(army, enemy) || GetRealDistanceToEnemySwarm(enemy) <= zones.DangerDistance);
    }

    /// <summary>A power star lets the army win every fight.</summary>
    static bool HasPowerFistActive(SwarmGroupController army) =>
        army.GetSwarms().Exists(static swarm => swarm.CurrentSubSwarmState == SwarmController.SubSwarmState.PowerStar);

    /// <summary>Whether the army is walking or facing towards an enemy.</summary>
    /// <param name="fov">Degrees to each side.</param>
    public static bool IsFacingEnemy(SwarmGroupController army, SwarmController enemy, float fov) =>
        IsFacing(army.GetGroupCenter(), army.GetSwarmDirection(), enemy.GetSwarmPosition(), fov);

    public static bool IsFacingEnemy(SwarmController mine, SwarmController enemy, float fov) =>
        IsFacing(mine.GetSwarmPosition(), mine.GetSwarmDirection(), enemy.GetSwarmPosition(), fov);

    public static bool IsEnemyFacingMe(SwarmGroupController army, SwarmController enemy, float fov = Approach) =>
        IsFacing(enemy.GetSwarmPosition(), enemy.GetSwarmDirection(), army.GetGroupCenter(), fov);

    /// <summary>An army without a direction yet, or at the same place, counts as facing sideways.</summary>
    static bool IsFacing(Vector3 from, Vector3 direction, Vector3 to, float fov) => AngleBetween(to - from, direction) < fov;

    /// <summary>The angle between two directions, from 0 to 180 degrees; 90 if one of them has no length.</summary>
    public static float AngleBetween(Vector3 one, Vector3 other) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(one.Direction(), other.Direction()), -1, 1)));
}
