namespace Skirmora.SwarmLogic;

// From the making of its object over its times on the battlefield and in the army's pool to its end.
public sealed partial class SwarmController
{
    /// <summary>The name of the tweens that let swarms come out of the trees. All share it: one that dies ends the appearing of others.</summary>
    const string FadeIn = "fadeIn";

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Made += HandleOnMade;
        shared.Stream(WriteStream, ReadStream);
    }

    void HandleOnMade()
    {
        var unitValues = UnitValues.Of(shared);
        (swarmID, groupID) = (shared.Id, unitValues.OwnerID);
        Object.Name = $"Swarm {groupID}_{swarmID}";
        SwarmAtTarget = true;
        OnSwarmCreated.Raise(this, unitValues);
    }

    protected override void Destroyed()
    {
        ReleaseBoids();
        ParentGroup?.Forget(this);
        SwarmsController.Instance?.RemoveDestroyedSwarmFromStayAwayList(this);
        OnSwarmDestroyed.Raise(swarmID, currentPosition);
    }

    /// <summary>Belongs to an army from now on, and waits in its pool.</summary>
    public void JoinArmy(SwarmGroupController army, UnitValues unitValues)
    {
        ParentGroup = army;
        isControlSwarm = army.IsPlayerGroup();
        Object.SetParent(army.Object, keepWorldPlace: false);
        PlaceAt(Helpers.Vector2ToVector3(unitValues.SpawnPosition));
    }

    /// <summary>Comes onto the battlefield as a record describes it.</summary>
    public void InitSwarm(UnitValues unitValues)
    {
        BeginAnew(Helpers.Vector2ToVector3(unitValues.SpawnPosition), Helpers.Vector2ToVector3(unitValues.SwarmDirection));
        SwarmAtTarget = unitValues.SwarmState != (byte)SwarmState.Split;
        ShieldCount = unitValues.ShieldCount;
        BoidCount = unitValues.BoidCount;
        mournsUntil = 0;
    }

    void BeginAnew(Vector3 place, Vector3 direction)
    {
        PlaceAt(place);
        (HasHero, IsInvincibleWithProtectiveShield) = (false, false);
        (moveSwarmToCenter, speedUp, pendingOrder) = (false, false, null);
        (invincibleTimer, powerStarTimer, slowDownEnd, uncounted) = (0, 0, 0, 0);
        CurrentSubSwarmState = SubSwarmState.Normal;
        LeaveTrees();
        UpdateBotNameLabel();
        ActivateSwarm(direction);
    }

    /// <summary>Lets the swarm act, facing in a direction.</summary>
    public void ActivateSwarm(Vector3 direction)
    {
        SwarmDirection = direction;
        CanMoveSwarm = true;
        CurrentSwarmState = SwarmState.Normal;
        ChangeFormation(SwarmFormation.Circle);
        if (IsOwnPlayerSwarm)
            OnSwarmIsSpawned.Raise();
    }

    /// <summary>Takes the swarm off the battlefield; its army keeps it for later.</summary>
    public void DeactivateSwarm()
    {
        Tweens.Complete(FadeIn);
        ChangeVisible(false);
        StopAll();
        StayAwayFromThisSwarms.Clear();
        OnSwarmDestroyed.Raise(swarmID, currentPosition);
    }
}
