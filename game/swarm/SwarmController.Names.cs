using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.SwarmLogic;

// The names by which the rest of the game speaks to a swarm. What they do stands in the classes that they lead to.
public sealed partial class SwarmController
{
    // Its soldiers.
    public int BoidCount { get => headcount.Soldiers; set => headcount.Soldiers = value; }
    public int GetCurrentBoidCount() => headcount.Soldiers;

    /// <summary>The strength level, from 0 to 9.</summary>
    public int GetSwarmStrength() => headcount.Level;

    /// <summary>The strength level of so many soldiers.</summary>
    public static int GetSwarmStrength(int currentBoidCount) => SwarmStrength.GetSwarmStrength(currentBoidCount);

    /// <summary>The radius that belongs to the swarm's strength.</summary>
    public float GetRadius() => Balancing.Instance.SwarmRadius[headcount.Level];

    /// <summary>There was no room for those whom the swarm has beaten last.</summary>
    public bool WasFull => headcount.WasFull;

    /// <summary>How many of so many newcomers find room.</summary>
    public int GetTempBoidCountToAdd(int boidCountToAdd) => headcount.RoomFor(boidCountToAdd);

    /// <summary>Takes in free soldiers, one from each of these places.</summary>
    public void CollectBoids(ReadOnlySpan<Vector3> places) => headcount.Collect(places);

    /// <summary>Takes in the soldiers of a camp.</summary>
    /// <param name="camp">Its middle.</param>
    public void CollectBoidsFromCamp(int boidCountToAdd, Vector3 camp) => headcount.CollectFromCamp(boidCountToAdd, camp);

    /// <summary>Takes in free soldiers from as far as the army sees.</summary>
    public void AttractBoids(int boidCountToAdd) => headcount.Attract(boidCountToAdd);

    /// <summary>Takes in all soldiers of another swarm of the army.</summary>
    public void AddBoidsAfterMerge(SwarmController other) => headcount.Merge(other);

    /// <summary>Takes in soldiers that a beaten swarm has lost.</summary>
    public void AddBoidsAfterFight(int boidCountToAdd, SwarmController loser) => headcount.WinOver(boidCountToAdd, loser);

    /// <summary>Adds soldiers that come from nowhere.</summary>
    public void AddBoids(int boidCountToAdd) => headcount.Add(boidCountToAdd);

    /// <summary>Loses soldiers in a fight, which the master counts.</summary>
    public void ReduceBoidCount(int reduceCount) => headcount.LoseFight(reduceCount);

    /// <summary>Loses soldiers by a hit, on every peer. Whoever is hit is seen, trees or not.</summary>
    public void RemoveBoids(int boidCountToRemove)
    {
        headcount.Lose(boidCountToRemove);
        cover.Lose();
    }

    /// <summary>Tells the scoreboard, the other peers and the battle quest of gained soldiers.</summary>
    public void UpdateGroupAndCheckMission(int boidCountToAdd, bool updateGroup, LeaderboardController.PointIncreaseSource source) =>
        headcount.Report(boidCountToAdd, updateGroup, source);

    /// <summary>Asks the army to take the swarm off the battlefield.</summary>
    public void StopAndDeactivateSwarm(bool isSwarmMerge, HitByType hitByType) =>
        ParentGroup?.DeactivateSwarm(this, isSwarmMerge, hitByType, false);

    // Where it is and where it goes.
    public Vector3 GetSwarmPosition() => movement.Position;
    public Vector3 GetSwarmDirection() => movement.Direction;
    public Vector3 SwarmDirection => movement.Direction;

    /// <summary>The swarm stands.</summary>
    public bool SwarmAtTarget => movement.IsStanding;

    /// <summary>Off while the battle is frozen or over.</summary>
    public bool CanMoveSwarm { get => movement.IsAllowed; set => movement.IsAllowed = value; }

    public float SwarmSpeedPerSecond => movement.Speed;

    /// <summary>Where the swarm will be in so many seconds if nothing turns it.</summary>
    public Vector3 GetPredictedSwarmPosition(float seconds) => movement.Position + movement.Direction * (movement.Speed * seconds);

    /// <summary>Walks in the direction of a point, and on beyond it.</summary>
    public void MoveToPoint(Vector3 targetPosition) => movement.GoTo(targetPosition, stopsThere: false);

    /// <summary>Walks to a point and stops there.</summary>
    public void MoveToGroupCenter(Vector3 tapPosition) => movement.GoTo(tapPosition with { Y = 0 }, stopsThere: true);

    /// <inheritdoc cref="SwarmMovement.Teleport"/>
    public void TeleportToPoint(Vector3 targetPosition, float animationSpeed, float waitingTime) =>
        movement.Teleport(targetPosition, animationSpeed, waitingTime);

    /// <inheritdoc cref="SwarmMovement.Dash"/>
    public void StartSpeedUp(float speedUpDuration, float speedUpFactor) => movement.Dash(speedUpDuration, speedUpFactor);
    public void StopSpeedUp() => movement.StopDash();
    public float GetSpeedUpTime() => pace.GetDashTime();

    /// <summary>A blow makes the swarm slow for a while.</summary>
    public void SlowDown() => pace.SlowDown(Balancing.Instance.SlowDownFactorOnAttack, Balancing.Instance.SlowDownTimeOnAttack);

    // What protects it.
    public SubSwarmState CurrentSubSwarmState { get => protection.State; set => protection.State = value; }
    public bool IsInvincible() => protection.State == SubSwarmState.Invincible;

    /// <summary>Whatever strikes from afar or in passing can harm the swarm.</summary>
    public bool IsVulnerable => protection.State is not (SubSwarmState.Invincible or SubSwarmState.PowerStar);

    /// <summary>It is invincible by its hero's protective shield, which strikes back.</summary>
    public bool IsInvincibleWithProtectiveShield => protection.StrikesBack;

    /// <summary>Charges of the shield skill: each takes one whole blow.</summary>
    public int ShieldCount => protection.ShieldCount;
    public void ActivateShield(int count) => protection.ShieldCount = count;
    public void RemoveShield() => protection.RemoveShield();

    /// <summary>Makes the swarm invincible for some seconds; 0 changes nothing.</summary>
    public void SetInvincible(int timeInSeconds) => protection.MakeInvincible(timeInSeconds);
    public void SetInvincibleByProtectiveShield(float timeInSeconds) => protection.Shield(timeInSeconds);
    public void SetPowerStar(float timeInSeconds) => protection.ShineFor(timeInSeconds);

    // What befalls it.
    /// <summary>Begins a fight whose outcome is known.</summary>
    public void StartFight(bool lostFight, bool playAudio, FightType fightType) => hits.StartFight(lostFight, playAudio, fightType);

    /// <inheritdoc cref="SwarmHits.MayLoseAgain"/>
    public bool MayLoseAgain() => hits.MayLoseAgain();

    /// <summary>An area attack hits the swarm; every peer applies it.</summary>
    public void HitByRangeAttack(int attackerSwarmGroupID, int boidDamage, HitByType hitByType) =>
        hits.Take(attackerSwarmGroupID, boidDamage, hitByType);

    // Hiding among trees.
    /// <summary>Bots don't notice the swarm, and other players see no label.</summary>
    public bool IsHiddenInTrees => cover.IsHidden;

    /// <summary>Called by a tree when the swarm walks under it.</summary>
    public void AddHideInThisTree(int treeId, HideSwarmInTree tree) => cover.WalkUnder(treeId, tree);

    /// <summary>Called by a tree when the swarm has left it.</summary>
    public void RemoveHideInThisTree(int treeId, HideSwarmInTree tree) => cover.Leave(treeId, tree);

    // What the master tells the other peers.
    public SwarmPackage GetSwarmDataPackage() => sync.GetPackage();
    public void SetSwarmDataPackage(SwarmPackage swarmPackage) => sync.Take(swarmPackage);

    // What is seen of it.
    /// <summary>In the camera's view.</summary>
    public bool IsVisible => Display.IsInView;

    /// <summary>Gives marker and badge the army's colour and the swarm's strength.</summary>
    public void UpdateSwarmUI() => Display.ShowArmy();

    /// <summary>Shows or hides name, strength and count.</summary>
    public void HideSwarmUI(bool hide) => Display.ShowLabel(!hide);

    /// <summary>Shows everybody the fight that one has won against the other.</summary>
    public static void Clash(SwarmController winner, SwarmController loser)
    {
        Troop.Clash(winner.Troop, loser.Troop);
        OnClash.Raise(winner, loser);
    }

    public void SetAnimationToBoids(SwarmAnimation swarmAnimation, Vector3 swarmDirection) =>
        Troop.SetAnimation(swarmAnimation, swarmDirection);

    /// <summary>How many soldiers are drawn for so many that a swarm counts, as the tuning record says.</summary>
    public static int GetVisibleBoidCountOfGivenBoidCount(int currentBoidCount) => TroopSize.AsTuned(currentBoidCount);

    // Machines and beasts that go with the soldiers.
    public void CheckSpecialBoids() => Troop.Companions.Show();
    public Vector3 GetSpecialBoidPosition(PoolType boidType) => Troop.Companions.PositionOf(boidType);
}
