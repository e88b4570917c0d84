using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.SwarmLogic;

// The swarm's public members, which pass calls on to its parts.
public sealed partial class SwarmController
{
    // Soldiers.
    public int BoidCount { get => headcount.Soldiers; set => headcount.Soldiers = value; }
    public int GetCurrentBoidCount() => headcount.Soldiers;

    /// <summary>The strength level, from 0 to 9.</summary>
    public int GetSwarmStrength() => headcount.Level;

    /// <summary>The strength level of this many soldiers.</summary>
    public static int GetSwarmStrength(int currentBoidCount) => SwarmStrength.GetSwarmStrength(currentBoidCount);

    /// <summary>The swarm's radius, which depends on its strength.</summary>
    public float GetRadius() => Balancing.Instance.SwarmRadius[headcount.Level];

    /// <summary>Whether the swarm was too full to gain any soldiers from the last fight that it won.</summary>
    public bool WasFull => headcount.WasFull;

    /// <summary>How many of these new soldiers the swarm has room for.</summary>
    public int GetTempBoidCountToAdd(int boidCountToAdd) => headcount.RoomFor(boidCountToAdd);

    /// <summary>Adds free soldiers, one from each of these places.</summary>
    public void CollectBoids(ReadOnlySpan<Vector3> places) => headcount.Collect(places);

    /// <summary>Adds the soldiers of a camp.</summary>
    /// <param name="camp">The centre of the camp.</param>
    public void CollectBoidsFromCamp(int boidCountToAdd, Vector3 camp) => headcount.CollectFromCamp(boidCountToAdd, camp);

    /// <summary>Adds free soldiers, who come running from far away.</summary>
    public void AttractBoids(int boidCountToAdd) => headcount.Attract(boidCountToAdd);

    /// <summary>Adds the soldiers of another swarm of the same army, as many as there is room for.</summary>
    public void AddBoidsAfterMerge(SwarmController other) => headcount.Merge(other);

    /// <summary>Adds the soldiers that a beaten swarm has lost, as many as there is room for.</summary>
    public void AddBoidsAfterFight(int boidCountToAdd, SwarmController loser) => headcount.WinOver(boidCountToAdd, loser);

    /// <summary>Adds soldiers, who appear directly in the swarm.</summary>
    public void AddBoids(int boidCountToAdd) => headcount.Add(boidCountToAdd);

    /// <summary>Removes soldiers lost in a fight. Only the master updates the count.</summary>
    public void ReduceBoidCount(int reduceCount) => headcount.LoseFight(reduceCount);

    /// <summary>Removes soldiers lost to a hit, on every peer. The hit also reveals a swarm that is hidden among trees.</summary>
    public void RemoveBoids(int boidCountToRemove)
    {
        headcount.Lose(boidCountToRemove);
        cover.Lose();
    }

    /// <summary>Reports new soldiers to the scoreboard, the other peers and the quests.</summary>
    [Unused]
    public void UpdateGroupAndCheckMission(int boidCountToAdd, bool updateGroup, LeaderboardController.PointIncreaseSource source) =>
        headcount.Report(boidCountToAdd, updateGroup, source);

    /// <summary>Asks the army to take the swarm off the battlefield.</summary>
    public void StopAndDeactivateSwarm(bool isSwarmMerge, HitByType hitByType) =>
        ParentGroup?.DeactivateSwarm(this, isSwarmMerge, hitByType, false);

    // Movement.
    public Vector3 GetSwarmPosition() => movement.Position;
    public Vector3 GetSwarmDirection() => movement.Direction;
    public Vector3 SwarmDirection => movement.Direction;

    /// <summary>Whether the swarm is standing still.</summary>
    public bool SwarmAtTarget => movement.IsStanding;

    /// <summary>False while the battle is frozen or over.</summary>
    public bool CanMoveSwarm { get => movement.IsAllowed; set => movement.IsAllowed = value; }

    public float SwarmSpeedPerSecond => movement.Speed;

    /// <summary>Where the swarm will be in this many seconds if it keeps its direction.</summary>
    public Vector3 GetPredictedSwarmPosition(float seconds) => movement.Position + movement.Direction * (movement.Speed * seconds);

    /// <inheritdoc cref="SwarmMovement.SeenBefore"/>
    public (Vector3 Place, float Facing) SeenBefore(double newsAge) => movement.SeenBefore(newsAge);

    /// <summary>Walks towards a point and keeps going past it.</summary>
    public void MoveToPoint(Vector3 targetPosition) => movement.GoTo(targetPosition, stopsThere: false);

    /// <summary>Walks to a point and stops there.</summary>
    public void MoveToGroupCenter(Vector3 tapPosition) => movement.GoTo(tapPosition with { Y = 0 }, stopsThere: true);

    /// <inheritdoc cref="SwarmMovement.Teleport"/>
    public void TeleportToPoint(Vector3 targetPosition, float animationSpeed, float waitingTime) =>
        movement.Teleport(targetPosition, animationSpeed, waitingTime);

    /// <inheritdoc cref="SwarmMovement.Dash"/>
    public void StartSpeedUp(float speedUpDuration, float speedUpFactor) => movement.Dash(speedUpDuration, speedUpFactor);
    public void StopSpeedUp() => movement.StopDash();
    [Unused] public float GetSpeedUpTime() => pace.GetDashTime();

    /// <summary>Slows the swarm down for a while after a hit.</summary>
    public void SlowDown() => pace.SlowDown(Balancing.Instance.SlowDownFactorOnAttack, Balancing.Instance.SlowDownTimeOnAttack);

    // Protection.
    public SubSwarmState CurrentSubSwarmState { get => protection.State; set => protection.State = value; }
    public bool IsInvincible() => protection.State == SubSwarmState.Invincible;

    /// <summary>Whether attacks can harm the swarm.</summary>
    public bool IsVulnerable => protection.State is not (SubSwarmState.Invincible or SubSwarmState.PowerStar);

    /// <summary>Whether the hero's shield is protecting the swarm. If the hero's card has more than one star, the shield also strikes back.</summary>
    public bool IsInvincibleWithProtectiveShield => protection.IsShielded;

    /// <summary>The number of shields from the shield skill. Each absorbs one whole hit.</summary>
    public int ShieldCount => protection.ShieldCount;
    public void ActivateShield(int count) => protection.ShieldCount = count;
    public void RemoveShield() => protection.RemoveShield();

    /// <summary>Makes the swarm invincible for this many seconds; 0 changes nothing.</summary>
    public void SetInvincible(int timeInSeconds) => protection.MakeInvincible(timeInSeconds);
    public void SetInvincibleByProtectiveShield(float timeInSeconds) => protection.Shield(timeInSeconds);
    public void SetPowerStar(float timeInSeconds) => protection.ShineFor(timeInSeconds);

    // Fights and hits.
    /// <inheritdoc cref="SwarmHits.StartFight"/>
    public void StartFight(bool lostFight, bool playAudio, FightType fightType) => hits.StartFight(lostFight, playAudio, fightType);

    /// <inheritdoc cref="SwarmHits.MayLoseAgain"/>
    public bool MayLoseAgain() => hits.MayLoseAgain();

    /// <summary>Applies a hit by an area attack, on every peer.</summary>
    public void HitByRangeAttack(int attackerSwarmGroupID, int boidDamage, HitByType hitByType) =>
        hits.Take(attackerSwarmGroupID, boidDamage, hitByType);

    /// <inheritdoc cref="SwarmHits.NoteEnd"/>
    public void NoteEnd(bool hasFallen) => hits.NoteEnd(hasFallen);

    // Hiding among trees.
    /// <summary>Whether trees hide the swarm: bots don't notice it, and other players see no label.</summary>
    public bool IsHiddenInTrees => cover.IsHidden;

    /// <summary>Called by a tree when the swarm walks under it.</summary>
    public void AddHideInThisTree(int treeId, HideSwarmInTree tree) => cover.WalkUnder(treeId, tree);

    /// <summary>Called by a tree when the swarm has left it.</summary>
    public void RemoveHideInThisTree(int treeId, HideSwarmInTree tree) => cover.Leave(treeId, tree);

    // The master's messages to the other peers.
    public SwarmPackage GetSwarmDataPackage() => sync.GetPackage();
    public void SetSwarmDataPackage(SwarmPackage swarmPackage) => sync.Take(swarmPackage);

    // Appearance.
    /// <summary>Whether the swarm is in the camera's view.</summary>
    public bool IsVisible => Display.IsInView;

    /// <summary>Updates the army's colour on the marker and the swarm's strength on the badge.</summary>
    public void UpdateSwarmUI() => Display.ShowArmy();

    /// <summary>Shows or hides name, strength and count.</summary>
    public void HideSwarmUI(bool hide) => Display.ShowLabel(!hide);

    /// <summary>Shows the fight between two swarms.</summary>
    public static void Clash(SwarmController winner, SwarmController loser)
    {
        Troop.Clash(winner.Troop, loser.Troop);
        OnClash.Raise(winner, loser);
    }

    public void SetAnimationToBoids(SwarmAnimation swarmAnimation, Vector3 swarmDirection) =>
        Troop.SetAnimation(swarmAnimation, swarmDirection);

    /// <summary>How many soldiers to draw for a swarm of this size, according to the tuning record and the graphics quality.</summary>
    [Unused] public static int GetVisibleBoidCountOfGivenBoidCount(int currentBoidCount) => TroopSize.AsTuned(currentBoidCount);

    // Units that accompany the soldiers, such as a dragon or a catapult.
    public void CheckSpecialBoids() => Troop.Companions.Show();
    public Vector3 GetSpecialBoidPosition(PoolType boidType) => Troop.Companions.PositionOf(boidType);
}
