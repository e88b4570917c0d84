namespace Skirmora.Tests;

/// <summary>Watches a battle as one player sees it: their strikes from behind, and how smoothly the others' armies move.</summary>
sealed class Spectator : Component, IStep
{
    /// <summary>
    /// How much a picture may speed up or slow down from one physics step to the next, in units per step. No army starts, stops or turns more suddenly.
    /// </summary>
    const float Smooth = 1.5f;

    /// <summary>Two circles that overlap by more than this look like one army standing in the other, in units.</summary>
    const float Deep = 2.5f;

    readonly Dictionary<SwarmController, (Vector3 Place, Vector3 Way)> seen = [];

    /// <summary>When the player first touched an enemy from behind, and when the master first let the player win a fight; infinity until then.</summary>
    public static double TouchedAt { get; private set; }

    /// <inheritdoc cref="TouchedAt"/>
    public static double StruckAt { get; private set; }

    /// <summary>How often another army's picture has jumped.</summary>
    public static int Jumps { get; private set; }

    /// <summary>In how many physics steps the player saw their army touch another one, and in how many of them the two stood in each other.</summary>
    public static int Touching { get; private set; }

    /// <inheritdoc cref="Touching"/>
    public static int Mixed { get; private set; }

    /// <summary>How near the player's fireball has come to an enemy's edge, in units; negative if it was inside the circle.</summary>
    public static float NearestFire { get; private set; }

    public static void Forget() =>
        (TouchedAt, StruckAt, Jumps, Touching, Mixed, NearestFire) = (double.PositiveInfinity, double.PositiveInfinity, 0, 0, 0, float.PositiveInfinity);

    /// <summary>Whether the player sees an enemy whose edge is nearer than this to the edge of their own army.</summary>
    public static bool SeesNearer(float distance)
    {
        var own = SwarmGroupController.Instance!.GetSwarms()[0];
        return SwarmsController.Instance!.GetAllSwarmGroups().SelectMany(army => army.GetSwarms()).Any(enemy =>
            enemy != own && Vector3.Distance(enemy.GetSwarmPosition(), own.GetSwarmPosition()) < own.GetRadius() + enemy.GetRadius() + distance);
    }

    protected override void Activated()
    {
        Forget();
        Hear(SwarmsController.OnEnemyArmyCollision, (one, other, _) => NoteTouch(one.IsOwnPlayerSwarm ? one : other, one.IsOwnPlayerSwarm ? other : one));
        Hear(SwarmGroupController.OnSwarmDealDamage, (_, _, _) => StruckAt = Math.Min(StruckAt, Time.Now));
    }

    static void NoteTouch(SwarmController own, SwarmController enemy)
    {
        var isFromBehind = Vector3.Dot(enemy.GetSwarmPosition() - own.GetSwarmPosition(), enemy.GetSwarmDirection()) > 0;
        if (own.IsOwnPlayerSwarm && isFromBehind)
            TouchedAt = Math.Min(TouchedAt, Time.Now);
    }

    void IStep.Step()
    {
        var fire = SceneObject.Find(DragonAttackTargetZone.Name) is { } flying && flying.Get<NetworkView>()!.Shared.IsMine ? flying : null;
        foreach (var swarm in SwarmsController.Instance!.GetAllSwarmGroups().SelectMany(army => army.GetSwarms()).Where(swarm => !swarm.IsOwnPlayerSwarm))
        {
            var place = swarm.Display.MarkerPosition;
            var (last, lastWay) = seen.GetValueOrDefault(swarm, (place, Vector3.Zero));
            if (Vector3.Distance(place - last, lastWay) > Smooth)
                Jumps++;
            seen[swarm] = (place, place - last);
            LookForOverlap(swarm);
            if (fire != null)
                NearestFire = Math.Min(NearestFire, GetDistance(fire, swarm));
        }
    }

    static void LookForOverlap(SwarmController enemy)
    {
        var own = SwarmGroupController.Instance!.GetSwarms()[0];
        var overlap = own.GetRadius() + enemy.GetRadius() - Vector3.Distance(own.Display.MarkerPosition, enemy.Display.MarkerPosition);
        Touching += overlap > 0 ? 1 : 0;
        Mixed += overlap > Deep ? 1 : 0;
    }

    static float GetDistance(SceneObject fire, SwarmController enemy) =>
        ((fire.Position - enemy.GetSwarmPosition()) with { Y = 0 }).Length() - enemy.GetRadius() - DragonAttackTargetZone.Radius;
}
