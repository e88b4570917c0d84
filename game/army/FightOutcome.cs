namespace Skirmora.SwarmLogic;

/// <summary>Applies the result of a fight, which the master has decided, on every peer.</summary>
public static class FightOutcome
{
    /// <summary>No fixed damage: the damage depends on the swarms' strength.</summary>
    const int NoOverride = -1;

    /// <summary>The greatest believable distance, in units, between two fighting swarms. It is generous, because positions may arrive late.</summary>
    const float Nearby = 80;

    public static void Apply(int swarmIDWinning, int swarmIDLosing, bool isSwarmStunned, int damageOverride, FightType fightType)
    {
        var registry = SwarmsController.Instance;
        if (registry?.GetSwarmControllerOfSwarmId(swarmIDWinning) is not { } winner
            || registry.GetSwarmControllerOfSwarmId(swarmIDLosing) is not { } loser
            || winner.ParentGroup == loser.ParentGroup)
        {
            Log.Debug($"No fight between the swarms {swarmIDWinning} and {swarmIDLosing}.");
            return;
        }
        // Noted even for a fight that isn't believable: contests depend on who has beaten whom, and all peers must agree on that.
        loser.ParentGroup!.NoteAttacker(winner.GetGroupId());
        if (!Multiplayer.Client.Room.IsMaster && !IsBelievable(winner, loser, damageOverride))
            return;
        registry.NoteFight();
        Apply(winner, loser, isSwarmStunned, damageOverride, fightType);
        if (loser.GetCurrentBoidCount() > 0)
            return;
        registry.LastWinningSwarmGroup = winner.GetGroupId();
        loser.StopAndDeactivateSwarm(false, HitByType.None);
    }

    /// <summary>Whether this fight is possible. Without this check a cheating master could win the round within seconds, by inventing fights.</summary>
    static bool IsBelievable(SwarmController winner, SwarmController loser, int damageOverride) =>
        Vector3.Distance(winner.GetSwarmPosition(), loser.GetSwarmPosition()) < Nearby + winner.GetRadius() + loser.GetRadius()
        && damageOverride <= StrongestCard(winner.ParentGroup!)
        && loser.MayLoseAgain();

    /// <summary>The most soldiers that the army's sword or its hero's shield can kill.</summary>
    static int StrongestCard(SwarmGroupController army) =>
        Math.Max(army.GetActiveSkill(ActiveSkillType.Sword)?.GetActiveSkillData().Damage ?? 0, army.HeroSkillData?.Damage ?? 0);

    static void Apply(SwarmController winner, SwarmController loser, bool isSwarmStunned, int damageOverride, FightType fightType)
    {
        winner.StartFight(false, true, fightType);
        SwarmController.Clash(winner, loser);
        var isShielded = loser.ShieldCount > 0;
        if (isShielded)
            loser.RemoveShield();
        if (isSwarmStunned)
            loser.SlowDown();
        var damage = isShielded ? 0 : Damage(winner, loser, damageOverride);
        if (damage > 0 && winner.IsVisible && loser.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.FightTransferFx, loser.GetSwarmPosition())?.Get<FightTransferFx>()!.Init(winner, loser);
        winner.AddBoidsAfterFight(damage, loser);
        var isUsualBlow = damageOverride < 0 && fightType == FightType.Direct;
        loser.WasStruckFromBehind = isSwarmStunned && isUsualBlow;
        // Only a stronger enemy is stunned, but every strike from behind counts.
        if (winner.IsOwnPlayerSwarm && isUsualBlow && (isSwarmStunned || !AiVision.IsFacingEnemy(loser, winner, fov: 90)))
            SwarmsController.ReportCriticalHit();
        ReportDamage(winner, loser, damage);
        // Only a hero's shield does fixed damage in a direct fight.
        if (loser.IsOwnPlayerSwarm && damageOverride > NoOverride && fightType == FightType.Direct)
            SwarmGroupController.OnStruckByHero.Raise(winner.GetGroupId());
        loser.ReduceBoidCount(damage);
        loser.StartFight(true, true, fightType);
        GiveBack(winner, loser, damage);
        winner.ParentGroup!.UpdateGroup(RequestType.Update, true);
        loser.ParentGroup!.UpdateGroup(RequestType.Update, true);
    }

    /// <summary>How many soldiers the loser loses to the winner.</summary>
    /// <param name="damageOverride">A fixed number of soldiers; -1 to use the swarms' strength.</param>
    public static int Damage(SwarmController winner, SwarmController loser, int damageOverride)
    {
        var left = loser.GetCurrentBoidCount();
        if (damageOverride > NoOverride)
            return Math.Min(damageOverride, left);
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
            SwarmGroupController.OnSwarmDealDamage.Raise(winner, loser, damage);
            if (damage >= loser.GetCurrentBoidCount())
                CountLastBlow(winner);
        }
        if (loser.IsOwnPlayerSwarm)
            SwarmGroupController.OnSwarmReceiveDamage.Raise(loser, winner, damage);
    }

    static void CountLastBlow(SwarmController winner)
    {
        if (winner.ParentGroup!.CurrentActiveHeroEffectType == Enums.EffectType.WildStrike)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.KillWithNurgrimHeroSkill, 1);
        if (winner.ParentGroup.CurrentPowerUpManager.HasPowerFistActive)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.KillWithPowerStar, 1);
        if (winner.CurrentSwarmState == SwarmState.Split)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.KillWithSplit, 1);
    }

    /// <summary>Gives a player the lost soldiers back, if players' armies can't die in this match.</summary>
    static void GiveBack(SwarmController winner, SwarmController loser, int damage)
    {
        if (!loser.IsPlayerSwarm() || MatchRules.Now.CanPlayersFall)
            return;
        loser.AddBoids(damage);
        winner.RemoveBoids(damage);
    }
}
