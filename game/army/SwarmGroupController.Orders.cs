using IndicatorType = Skirmora.UI.SwarmIndicatorController.IndicatorType;

namespace Skirmora.SwarmLogic;

// The army as a whole: where it is, how strong it is, and where it goes.
public sealed partial class SwarmGroupController
{
    readonly SceneObject groupCenterGo = new("GroupCenter") { Components = { new Glider() } };
    int groupBoidCount;
    int groupStength;
    float nextPosSendTimer;

    /// <summary>Where the army was last ordered to go.</summary>
    Vector3 currentTargetPosition;

    /// <summary>The middle of the army as it is drawn: it moves as smoothly as the swarms do.</summary>
    public Vector3 GroupCenter => groupCenterGo.Position;

    /// <summary>The mean place of the swarms; zero without any.</summary>
    public Vector3 GetGroupCenter()
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < swarms.Count; i++)
            sum += swarms[i].GetSwarmPosition();
        return sum / Math.Max(1, swarms.Count);
    }

    /// <summary>The middle of the army, or where its last swarm has fallen.</summary>
    public Vector3 GetLastKnownPlace() => IsAlive() || swarmPool.Count == 0 ? GetGroupCenter() : swarmPool[^1].GetSwarmPosition();

    void IStep.Step()
    {
        var center = GetGroupCenter();
        if (IsAlive())
            groupCenterGo.LocalPosition = center;
        if (SwarmIndicatorController.Instance is { } indicators)
            ReportTo(indicators, center);
        OnSwarmCenterUpdated.Raise(groupID, center);
        SendDueUpdate();
    }

    void ReportTo(SwarmIndicatorController indicators, Vector3 center)
    {
        if (!IsAlive())
            indicators.RemoveSwarmInidicator(groupID);
        else if (nextPosSendTimer < indicators.UpdateInterval)
            nextPosSendTimer += Time.Step;
        else
        {
            nextPosSendTimer = 0;
            indicators.NewSwarmIndicatorPositionReported(
                groupID, IndicatorType.Army, center, groupBoidCount, IsWholeArmyHiddenInTrees(), groupStength);
        }
    }

    void IFrame.Frame() => TimeController.Instance?.ReportPlaytime(Time.Delta, isPlayerGroup);

    /// <summary>Orders the army towards a point. Only who runs the army can.</summary>
    public void MoveToPoint(Vector3 tapPosition)
    {
        if (IsOwner())
            networkSwarmGroup.SendOnSwarmMove(tapPosition);
    }

    /// <summary>Every peer carries out the order.</summary>
    public void RequestOnMoveToPoint(Vector3 targetPosition)
    {
        currentTargetPosition = targetPosition;
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].MoveToPoint(targetPosition);
        OnNewSwarmGroupMoveOrder.Raise(groupID, targetPosition);
    }

    public void SetCurrentTargetPosition(Vector3 targetPosition) => currentTargetPosition = targetPosition;

    /// <summary>Lets all swarms gather at a point.</summary>
    public void MoveToSwarmCenter(Vector3 tapPosition) => networkSwarmGroup.SendOnSwarmStop(tapPosition);

    /// <summary>Every peer carries out the order.</summary>
    public void RequestOnStoppGroupMovement(Vector3 tapPosition)
    {
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].MoveToGroupCenter(tapPosition);
    }

    /// <summary>Counts all soldiers anew.</summary>
    public void UpdateGroupBoidCount()
    {
        var old = groupBoidCount;
        groupBoidCount = 0;
        for (var i = 0; i < swarms.Count; i++)
            groupBoidCount += swarms[i].GetCurrentBoidCount();
        isUpdateDue |= groupBoidCount != old;
        if (old != 0 && IsAlive())
            OnPlayerSwarmGroupSizeChanged.Raise(groupID, groupBoidCount, GroupColor);
        if (IsMine())
            OnSwarmGroupSizeChanged.Raise(old, groupBoidCount);
        groupStength = SwarmStrength.GetSwarmStrength(groupBoidCount);
        OnSwarmGroupStrengthChanged.Raise(groupStength, groupID, IsOwner(), isPlayerGroup);
    }

    public int GetGroupBoidCount() => groupBoidCount;

    /// <summary>The strength level of all soldiers together.</summary>
    public int GetGroupStrength() => groupStength;

    public float GetWholeSwarmGroupRadius() => Balancing.Instance.SwarmRadius[groupStength];

    /// <summary>Units a second, in the mean of the swarms.</summary>
    public float GetAverangeSwarmSpeed()
    {
        var sum = 0f;
        for (var i = 0; i < swarms.Count; i++)
            sum += swarms[i].SwarmSpeedPerSecond;
        return sum / Math.Max(1, swarms.Count);
    }

    /// <summary>The lowest strength level among the swarms; infinite without any.</summary>
    public float GetWeakestSwarmStrength()
    {
        var weakest = float.PositiveInfinity;
        for (var i = 0; i < swarms.Count; i++)
            weakest = Math.Min(weakest, swarms[i].GetSwarmStrength());
        return weakest;
    }

    /// <summary>The highest strength level among the swarms; minus infinity without any.</summary>
    public float GetStrongestSwarmStrength()
    {
        var strongest = float.NegativeInfinity;
        for (var i = 0; i < swarms.Count; i++)
            strongest = Math.Max(strongest, swarms[i].GetSwarmStrength());
        return strongest;
    }

    /// <summary>The first swarm stands.</summary>
    public bool IsSwarmAtTarget() => !IsAlive() || swarms[0].SwarmAtTarget;

    /// <summary>The direction of the first swarm.</summary>
    public Vector3 GetSwarmDirection() => IsAlive() ? swarms[0].GetSwarmDirection() : Vector3.Zero;

    public bool IsWholeArmyHiddenInTrees()
    {
        for (var i = 0; i < swarms.Count; i++)
            if (!swarms[i].IsHiddenInTrees)
                return false;
        return true;
    }

    /// <summary>Shows the army's colour and the strength of each swarm anew.</summary>
    public void UpdateGroupSwarms()
    {
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].UpdateSwarmUI();
    }

    /// <summary>Hides or shows what hangs over the swarms.</summary>
    public void ShowHideSwarmUI(bool hide)
    {
        foreach (var swarm in swarms)
            swarm.HideSwarmUI(hide);
    }

    public void CheckShowHideSwarmGroupHidden() => OnShowHideGroup.Raise(groupID, IsOwner(), isPlayerGroup, IsWholeArmyHiddenInTrees());

    public void HandleBorderCollision(Vector3 borderNormal) => OnBorderCollisionDetected.Raise(borderNormal);

    public void HandleRangeAttackZoneEntered() => OnEnteredRangeAttackZone.Raise();

    public void ReportObstacleCollision(SwarmController swarmController, Obstacle obstacle)
    {
        if (!isPlayerGroup && IsOwner())
            AiVision.OnObstacleCollision(swarmController, obstacle);
    }
}
