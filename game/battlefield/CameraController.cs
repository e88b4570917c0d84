namespace Skirmora;

/// <summary>Moves the camera over the battlefield. It follows the player's army, or shows a fixed place or the place where the army died.</summary>
public sealed class CameraController(Camera currentCamera) : Component, ILateFrame
{
    /// <summary>The camera's height above the point that it shows, and its distance behind that point.</summary>
    const float StaticY = 21;
    const float Behind = 20;

    const float RestingSize = 5;
    const float AimingSize = 45;
    const float AimingSizeSteps = 2;

    /// <summary>
    /// The view glides to an army that is no farther outside it than this, and jumps to any other: a flight across the island would flicker, and make some
    /// players sick.
    /// </summary>
    const float Nearby = 30;

    /// <summary>Shifts the view, so that the panel in the middle of the screen doesn't cover the enemy that defeated the player.</summary>
    static readonly Vector3 BesideEnemy = new(15, 10, 0);

    Vector3 enemyOffset;
    Vector3 velocity;
    bool followSwarm;
    TerrorGoat? currentTerrorGoat;
    Vector3? staticTargetPos;
    Vector3? deathTargetPosition;
    float cameraTargetSize = RestingSize;

    /// <summary>The minimum size of the view while the player is aiming; 0 otherwise.</summary>
    float aimingSize;

    public static CameraController? Instance { get => field.OrNone(); private set; }

    /// <summary>The army that the camera follows, unless it shows a place or the player's goat.</summary>
    public SwarmGroupController? FollowSwarmTarget { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SwarmController.OnSwarmIsSpawned, HandleSwarmIsSpawned);
        Hear(ActiveSkillRangeAttack.OnZoomOutCameraForRangeAttack, HandleOnPrepareRangeAttack);
        Hear(ActiveSkillRangeAttack.OnZoomInCameraForRangeAttack, StopZoomOut);
        Hear(ActiveHeroSkillLightningStrike.OnZoomOutCameraForRangeAttack, HandleOnPrepareRangeAttack);
        Hear(ActiveHeroSkillLightningStrike.OnZoomInCameraForRangeAttack, StopZoomOut);
        Hear(ActiveHeroSkillTeleport.OnZoomOutCameraForTeleporter, HandleOnZoomOutCameraForTeleporter);
        Hear(ActiveHeroSkillTeleport.OnZoomInCameraForTeleport, StopZoomOut);
        Hear(TerrorGoat.OnTerrorGoatStateChanged, HandleOnTerrorGoatStateChanged);
    }

    void HandleOnPrepareRangeAttack(bool isHeroRangeAttack, int zoomFactor) => HandleOnZoomOutCameraForTeleporter(zoomFactor);

    void HandleOnZoomOutCameraForTeleporter(int zoomFactor) => aimingSize = AimingSize + AimingSizeSteps * zoomFactor;

    void HandleOnTerrorGoatStateChanged(TerrorGoat terrorGoat, int groupId, bool isActive)
    {
        if (groupId == Multiplayer.Client.LocalPlayer.Actor)
            currentTerrorGoat = isActive ? terrorGoat : null;
    }

    /// <summary>Called when the player stops aiming.</summary>
    public void StopZoomOut() => aimingSize = 0;

    void HandleSwarmIsSpawned()
    {
        if (SwarmGroupController.Instance is { } army)
            FollowSwarm(army, isEnemy: false);
    }

    /// <summary>Zooms in on the ground until there is something to follow.</summary>
    public void Reset()
    {
        followSwarm = false;
        StopZoomOut();
        (staticTargetPos, deathTargetPosition, enemyOffset) = (null, null, Vector3.Zero);
        currentCamera.Size = cameraTargetSize = RestingSize;
    }

    public void FollowSwarm(SwarmGroupController army, bool isEnemy)
    {
        enemyOffset = isEnemy ? BesideEnemy : Vector3.Zero;
        (FollowSwarmTarget, followSwarm, staticTargetPos) = (army, true, null);
    }

    /// <summary>Jumps to where the player's army appears.</summary>
    public void InitFollowSwarm(SwarmGroupController army, Vector3 spawnPosition)
    {
        FollowSwarmTarget = army;
        Object.Position = Above(spawnPosition);
        velocity = Vector3.Zero;
    }

    /// <summary>Zooms in on the place where the army died.</summary>
    public void ZoomToLastSwarm(Vector3 position)
    {
        FollowSwarmTarget = null;
        cameraTargetSize = Balancing.Instance.DefaultZoom[0] * 0.5f;
        deathTargetPosition = Above(position) + 2 * Vector3.UnitY;
    }

    /// <summary>Glides to a place and stays there.</summary>
    public void ViewStaticArea(Vector3 position, int cameraTargetSize)
    {
        (followSwarm, staticTargetPos, this.cameraTargetSize) = (false, position, cameraTargetSize);
    }

    void ILateFrame.LateFrame()
    {
        if (currentTerrorGoat.OrNone() is { } goat)
            FollowGoat(goat);
        else if (followSwarm && FollowSwarmTarget is { } army)
            Follow(army);
        else if (staticTargetPos is { } place)
            Glide(Above(place));
        else if (deathTargetPosition is { } grave)
            Glide(grave);
    }

    void Follow(SwarmGroupController army)
    {
        var tuning = Balancing.Instance;
        var ahead = army.IsSwarmAtTarget() ? Vector3.Zero : army.GetSwarmDirection() * tuning.LookForwardToSwarmDirection;
        var zoom = army.GetSwarmCount() > 1 ? tuning.MaxZoom : tuning.DefaultZoom;
        cameraTargetSize = At(zoom, army.GetGroupStrength()) + (army.IsSwarmAtTarget() ? At(tuning.StandingZoomOut, army.GetGroupStrength()) : 0);
        // Zoom out while the player is aiming, unless the view is already larger, as it can be for the largest armies.
        cameraTargetSize = Math.Max(cameraTargetSize, aimingSize);
        var goal = Above(InField(army.GroupCenter + ahead)) - enemyOffset;
        if (!currentCamera.Sees(army.GroupCenter, Nearby))
            (Object.Position, velocity) = (goal, Vector3.Zero);
        Glide(goal);
    }

    void FollowGoat(TerrorGoat goat)
    {
        cameraTargetSize = Balancing.Instance.DefaultZoom[5];
        Glide(Above(InField(goat.Object.Position + goat.GetDirection() * Balancing.Instance.LookForwardToSwarmDirection)));
    }

    /// <summary>Keeps the view on the island when an army pushes against the coast. A high view shows no more of the sea than a usual one.</summary>
    Vector3 InField(Vector3 point)
    {
        if (EnvironmentController.Instance is not { } field)
            return point;
        var corner = Helpers.Vector2ToVector3(field.GetEnvironmentDimension() / 2);
        corner.Z = Math.Max(0, corner.Z - (currentCamera.Reach.Y - currentCamera.Size) / Camera.GroundRise);
        return Vector3.Clamp(point, -corner, corner);
    }

    static float At(float[] sizes, int strength) => sizes[Math.Clamp(strength, 0, sizes.Length - 1)];

    static Vector3 Above(Vector3 point) => new(point.X, StaticY, point.Z - Behind);

    void Glide(Vector3 target)
    {
        currentCamera.Size = float.Lerp(currentCamera.Size, cameraTargetSize, Math.Min(1, Time.Delta));
        Object.Position = Damp(Object.Position, target, Balancing.Instance.CameraInterpolationSpeed);
    }

    /// <summary>Moves like a critically damped spring that settles after about this many seconds; 0 means at once.</summary>
    Vector3 Damp(Vector3 from, Vector3 to, float seconds)
    {
        if (seconds <= 0)
        {
            velocity = Vector3.Zero;
            return to;
        }
        var stiffness = 2 / seconds;
        var (away, left) = (from - to, MathF.Exp(-stiffness * Time.Delta));
        var pull = (velocity + stiffness * away) * Time.Delta;
        velocity = (velocity - stiffness * pull) * left;
        return to + (away + pull) * left;
    }
}
