using FightType = Skirmora.SwarmLogic.SwarmController.FightType;
using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;
using RequestType = Skirmora.NetworkSwarmGroup.RequestType;
using SwarmState = Skirmora.SwarmLogic.SwarmController.SwarmState;

namespace Skirmora.SwarmLogic;

// Fights and merges that the master has decided, as every peer carries them out.
public sealed partial class SwarmGroupController
{
    /// <summary>The strength decides how many soldiers a contact costs.</summary>
    const int NoOverride = -1;

    /// <summary>Called on the winner's army.</summary>
    /// <param name="damageOverride">The soldiers that the loser loses; -1 leaves that to the rule.</param>
    public void SendFightSwarms(int swarmIDWinning, int swarmIDLosing, bool isSwarmStunned, int damageOverride, FightType fightType) =>
        networkSwarmGroup.SendFightSwarms(swarmIDWinning, swarmIDLosing, isSwarmStunned, damageOverride, fightType);

    public void RequestFightSwarms(int swarmIDWinning, int swarmIDLosing, bool isSwarmStunned, int damageOverride, FightType fightType)
    {
        var registry = SwarmsController.Instance;
        if (registry?.GetSwarmControllerOfSwarmId(swarmIDWinning) is not { } winner
            || registry.GetSwarmControllerOfSwarmId(swarmIDLosing) is not { } loser)
        {
            Log.Warning("### RequestFightSwarms - swarm lose or win is null"
                + $" - swarmIDWinning: {swarmIDWinning} swarmIDLosing: {swarmIDLosing}");
            return;
        }
        Fight(winner, loser, isSwarmStunned, damageOverride, fightType);
        if (loser.GetCurrentBoidCount() > 0)
            return;
        registry.LastWinningSwarmGroup = winner.GetGroupId();
        loser.StopAndDeactivateSwarm(false, HitByType.None);
    }

    static void Fight(SwarmController winner, SwarmController loser, bool isSwarmStunned, int damageOverride, FightType fightType)
    {
        winner.StartFight(false, true, fightType);
        SwarmController.Clash(winner, loser);
        var isShielded = loser.ShieldCount > 0;
        if (isShielded)
            loser.RemoveShield();
        if (isSwarmStunned)
            loser.SlowDown();
        var damage = isShielded ? 0 : FightDamage(winner, loser, damageOverride);
        if (damage > 0 && winner.IsVisible && loser.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.FightTransferFx, loser.GetSwarmPosition())?.Get<FightTransferFx>()!.Init(winner, loser);
        winner.AddBoidsAfterFight(damage, loser);
        loser.WasStruckFromBehind = isSwarmStunned && damageOverride < 0 && fightType == FightType.Direct;
        ReportDamage(winner, loser, damage);
        loser.ReduceBoidCount(damage);
        loser.StartFight(true, true, fightType);
        GiveBackInTutorial(winner, loser, damage);
        winner.ParentGroup!.UpdateGroup(RequestType.Update, true);
        loser.ParentGroup!.UpdateGroup(RequestType.Update, true);
    }

    /// <summary>How many soldiers change sides.</summary>
    public static int FightDamage(SwarmController winner, SwarmController loser, int damageOverride)
    {
        var left = loser.GetCurrentBoidCount();
        if (loser.IsPlayerSwarm() && TutorialController.Step == 0)
            return left > 1 ? 1 : 0;
        if (damageOverride > NoOverride)
            return damageOverride;
        if (loser.IsGoldenGoat)
            return left;
        var full = Math.Max(1, (int)MathF.Ceiling(Balancing.Instance.GetSwarmDamage(winner.GetSwarmStrength())));
        var damage = (int)MathF.Round(full * (winner.SwarmUpgrades.Attack + 100 - loser.SwarmUpgrades.Defense) / 100);
        return Math.Min(Math.Max(1, damage), left);
    }

    static void ReportDamage(SwarmController winner, SwarmController loser, int damage)
    {
        if (winner.IsOwnPlayerSwarm)
        {
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.Soldier, damage);
            OnSwarmDealDamage.Raise(winner, loser, damage);
            if (loser.WasStruckFromBehind)
                SwarmsController.ReportCriticalHit();
            if (damage >= loser.GetCurrentBoidCount())
                CountLastBlow(winner);
        }
        if (loser.IsOwnPlayerSwarm)
            OnSwarmReceiveDamage.Raise(loser, winner, damage);
    }

    static void CountLastBlow(SwarmController winner)
    {
        if (winner.ParentGroup!.CurrentActiveHeroEffectType == Enums.EffectType.WildStrike)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.KillWithWildStrike, 1);
        if (winner.CurrentSwarmState == SwarmState.Split)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.KillWithSplit, 1);
    }

    /// <summary>A new player can't lose yet.</summary>
    static void GiveBackInTutorial(SwarmController winner, SwarmController loser, int damage)
    {
        if (!loser.IsPlayerSwarm() || TutorialController.Step is not (0 or 2))
            return;
        loser.AddBoids(damage);
        winner.RemoveBoids(damage);
    }

    /// <summary>Lets the second swarm join the first.</summary>
    public void FinishMergeSwarms(SwarmController swarm1, SwarmController swarm2) =>
        networkSwarmGroup.SendMergeSwarms(swarm1.GetSwarmId(), swarm2.GetSwarmId());

    public void RequestMergeSwarms(int swarmID1, int swarmID2)
    {
        if (FindSwarm(swarmID1) is { } survivor && FindSwarm(swarmID2) is { } other)
        {
            survivor.AddBoidsAfterMerge(other);
            other.StopAndDeactivateSwarm(true, HitByType.None);
            survivor.CurrentSwarmState = SwarmState.Normal;
        }
        UpdateGroup(RequestType.Merge, true);
    }

    /// <summary>Tells a bot how a fight has changed one of its swarms.</summary>
    public void ReportSwarmFightResult(SwarmController swarm, int oldBoidCount, int newBoidCount)
    {
        if (AiVision.MainAiBehaviorTree is not { } tree)
            return;
        var change = oldBoidCount > 0 ? newBoidCount * 100 / oldBoidCount - 100 : newBoidCount;
        tree.SendEvent(change >= 0 ? "OnWonSwarmFight" : "OnLostSwarmFight", change);
    }

    /// <summary>Tells a bot that an enemy touches one of its swarms.</summary>
    void HandleOnArmyCollision(SwarmController swarm1, SwarmController swarm2, Vector3 origin)
    {
        var isFirst = swarm1.GetGroupId() == groupID;
        if (isFirst != (swarm2.GetGroupId() == groupID))
            AiVision.MainAiBehaviorTree?.SendEvent("OnSwarmCollision", isFirst ? swarm2 : swarm1);
    }
}
