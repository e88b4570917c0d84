namespace Skirmora.SwarmLogic;

/// <summary>Applies the effects of fights and hits to a swarm, with one method for each kind of hit.</summary>
public sealed class SwarmHits(SwarmController swarm, SwarmPace pace, SwarmProtection protection)
{
    /// <summary>
    /// Limits how often the swarm can lose. After each defeat it is invincible for some seconds, so a master who reports more defeats is cheating. A
    /// few may arrive at once, because messages can be late.
    /// </summary>
    readonly Allowance defeats = new(aSecond: 0.5, atOnce: 6);

    /// <summary>
    /// How many seconds after a hit by poison, and the invincibility that follows, a swarm that falls to anybody still counts as its victim.
    /// </summary>
    const float PoisonLasts = 6;

    /// <summary>Until when the swarm counts as a victim of the local player's poison if it falls, by the clock that all peers share.</summary>
    double poisonedUntil = double.NegativeInfinity;

    /// <summary>
    /// Whether the swarm can lose another fight so soon after the last ones. All other peers check this, because the master might be cheating.
    /// </summary>
    public bool MayLoseAgain() => defeats.Take(1, Time.Real);

    /// <summary>Shows a fight that the swarm has won or lost. The loser becomes invincible for a moment.</summary>
    public void StartFight(bool lostFight, bool playAudio, FightType fightType)
    {
        Log.Debug($"Swarm {swarm.GetSwarmId()} {(lostFight ? "loses" : "wins")} a fight: {fightType}");
        if (!lostFight)
        {
            swarm.SetAnimationToBoids(SwarmController.SwarmAnimation.Fight, swarm.SwarmDirection);
            if (playAudio && swarm.IsPlayerSwarm())
                SwarmController.OnSwarmWinFight.Raise(swarm.GetGroupId());
            return;
        }
        if (!swarm.IsGoldenGoat)
            protection.MakeInvincible(Balancing.Instance.TimeSwarmsStaysInvincibleIfHit);
        if (playAudio && fightType != FightType.Direct)
            SwarmController.OnSwarmHitBySword.Raise(swarm.GetGroupId());
        else if (playAudio && swarm.IsPlayerSwarm())
            SwarmController.OnSwarmLooseFight.Raise(swarm.GetGroupId());
    }

    /// <summary>Applies a hit by an area attack, on every peer.</summary>
    public void Take(int attackerId, int damage, HitByType hitByType)
    {
        if (swarm.IsOwnPlayerSwarm && attackerId != swarm.GetGroupId() && hitByType is HitByType.HeroRangeAttack or HitByType.PoisonCloud or >= HitByType.TerrorGoat)
            SwarmGroupController.OnStruckByHero.Raise(attackerId);
        GivePoints(attackerId, damage, hitByType);
        switch (hitByType)
        {
            case HitByType.TerrorGoat: TakeGoat(attackerId, damage); break;
            case HitByType.TerrorGoatBomb: TakeGoatBomb(attackerId, damage); break;
            case HitByType.Landing: TakeLanding(attackerId, damage); break;
            default: TakeFromAfar(attackerId, damage, hitByType); break;
        }
    }

    /// <summary>
    /// Gives the attacker points. There are none for hitting an invincible swarm, because a cheating master could report any number of such hits.
    /// </summary>
    void GivePoints(int attackerId, int damage, HitByType hitByType)
    {
        if (attackerId != swarm.GetGroupId() && swarm.IsVulnerable)
            SwarmsController.Instance?.GetSwarmGroupByID(attackerId)?.Points.AddHit(Math.Min(damage, swarm.BoidCount), hitByType);
    }

    /// <summary>Applies a hit by arrows, a bomb, a dragon's fire, lightning or poison.</summary>
    void TakeFromAfar(int attackerId, int damage, HitByType hitByType)
    {
        BeStruck();
        SlowDown();
        if (TakeWithShield())
            return;
        if (swarm.IsPlayerSwarm() && !MatchRules.Now.CanPlayersFall)
            damage = Math.Min(damage, swarm.BoidCount - 1);
        var isByLocalPlayer = attackerId == Multiplayer.Client.Room.Local.Actor;
        if (isByLocalPlayer)
            SwarmController.OnSwarmHitByRangeAttack.Raise(swarm, damage);
        if (swarm.IsOwnPlayerSwarm)
            SwarmController.OnPlayerSwarmHitFromAfar.Raise(damage);
        if (hitByType == HitByType.Dragon)
            SwarmController.OnSwarmHitByDragon.Raise(swarm.GetGroupId());
        if (isByLocalPlayer && attackerId != swarm.GetGroupId())
            CountForQuests(Math.Min(damage, swarm.BoidCount), isKill: damage >= swarm.BoidCount, hitByType);
        Lose(damage, attackerId, hitByType);
    }

    void CountForQuests(int soldiers, bool isKill, HitByType hitByType)
    {
        var quests = MissionController.Instance;
        quests?.CheckMission(MissionType.Battle, MissionTarget.Soldier, soldiers);
        if (hitByType == HitByType.PoisonCloud)
            poisonedUntil = Multiplayer.Client.Room.ToldAt + Balancing.Instance.TimeSwarmsStaysInvincibleIfHit + PoisonLasts;
        if (!isKill)
            return;
        switch (hitByType)
        {
            case HitByType.RangeAttack: quests?.CheckMission(MissionType.RangeAttack, MissionTarget.RangeAttackKill, 1); break;
            case HitByType.HeroRangeAttack: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithMjolnarHeroSkill, 1); break;
            case HitByType.Bomb: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithBomb, 1); break;
            case HitByType.BombByRangeAttack: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithBombByRangeAttack, 1); break;
        }
    }

    /// <summary>Called on every peer when the swarm has fallen or merged. Later, the same object may be another swarm.</summary>
    public void NoteEnd(bool hasFallen)
    {
        if (hasFallen && Multiplayer.Client.Room.ToldAt <= poisonedUntil)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.KillWithPoisonCloud, 1);
        poisonedUntil = double.NegativeInfinity;
    }

    /// <summary>Applies a hit by an army that lands on the swarm.</summary>
    void TakeLanding(int attackerId, int damage)
    {
        BeStruck();
        if (!TakeWithShield())
            Lose(damage, attackerId, HitByType.None);
    }

    void TakeGoatBomb(int attackerId, int damage)
    {
        BeStruck();
        SlowDown();
        if (!TakeWithShield())
            TakeGoat(attackerId, damage);
    }

    void TakeGoat(int attackerId, int damage)
    {
        BeStruck();
        SwarmController.OnSwarmHitByTerrorGoat.Raise(attackerId, swarm.GetGroupId());
        if (TakeWithShield())
            return;
        if (swarm.IsVisible && SwarmsController.Instance?.GetSwarmGroupByID(attackerId)?.GroupTerrorGoat is { IsExploded: false } goat)
            FXPool.Instance?.Play(FXPool.PoolType.TerrorGoatHitFx, goat.Object.Position);
        Lose(damage, attackerId, HitByType.TerrorGoat);
    }

    // The steps that hits have in common.
    void BeStruck() => StartFight(lostFight: true, playAudio: false, FightType.Direct);

    void SlowDown() => pace.SlowDown(Balancing.Instance.SlowDownFactorOnRangeAttackHit, Balancing.Instance.SlowDownTimeOnRangeAttackHit);

    bool TakeWithShield()
    {
        if (protection.ShieldCount < 1)
            return false;
        protection.RemoveShield();
        return true;
    }

    /// <summary>Removes the lost soldiers. If none would be left, the master removes the whole swarm, and other peers wait for that.</summary>
    void Lose(int damage, int attackerId, HitByType hitByType)
    {
        if (damage < swarm.BoidCount)
            swarm.RemoveBoids(damage);
        else if (Multiplayer.Client.Room.IsMaster)
        {
            SwarmsController.Instance!.LastWinningSwarmGroup = attackerId;
            swarm.StopAndDeactivateSwarm(false, hitByType);
        }
    }
}
