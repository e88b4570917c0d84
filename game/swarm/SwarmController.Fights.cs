/*
 * Resolves blows against a swarm and runs the timed states that protect it. The methods that take
 * a hit first call StartFight, which makes the loser briefly invincible, then let a shield absorb
 * the blow, and only then pass the damage to Lose. Invincibility and power star share one
 * sub-state but have separate timers, which CountDownStates lowers once per physics step until
 * ReturnToNormal ends the state. The golden goat's state has no timer here and lasts through the
 * end of the others.
 */
namespace Skirmora.SwarmLogic;

// What a swarm does when it fights or is struck, and what protects it.
public sealed partial class SwarmController
{
    int shieldCount;
    /// <summary>
    /// Seconds left, lowered by CountDownStates; 0 or less means that the timer isn't running. The
    /// same holds for powerStarTimer.
    /// </summary>
    float invincibleTimer;
    float powerStarTimer;

    /// <summary>Charges of the shield skill: each takes one whole blow.</summary>
    public int ShieldCount
    {
        get => shieldCount;
        private set
        {
            // Stored before the signal is raised, so listeners that read ShieldCount already find
            // the new number.
            shieldCount = value;
            OnSwarmShieldCountChanged.Raise(groupID, value);
        }
    }

    /// <summary>It is invincible by its hero's protective shield, which strikes back.</summary>
    public bool IsInvincibleWithProtectiveShield { get; private set; }

    /// <summary>The last blow beat a swarm that would have won front to front.</summary>
    public bool WasStruckFromBehind { get; internal set; }

    public bool IsInvincible() => currentSubSwarmState == SubSwarmState.Invincible;

    /// <summary>Begins a fight whose outcome is known.</summary>
    public void StartFight(bool lostFight, bool playAudio, FightType fightType)
    {
        Log.Debug($"Swarm {swarmID} {(lostFight ? "loses" : "wins")} a fight: {fightType}");
        if (!lostFight)
        {
            SetAnimationToBoids(SwarmAnimation.Fight, SwarmDirection);
            if (playAudio && isControlSwarm)
                OnSwarmWinFight.Raise(groupID);
            return;
        }
        // MakeInvincible would overwrite the sub-state that SetGoldenGoat has set.
        if (!IsGoldenGoat)
            MakeInvincible(Balancing.Instance.TimeSwarmsStaysInvincibleIfHit);
        // A loss that isn't direct is signalled for any army, a direct one only for a control
        // swarm. The area, teleporter and goat hits pass playAudio as false and so raise neither.
        if (playAudio && fightType != FightType.Direct)
            OnSwarmHitBySword.Raise(groupID);
        else if (playAudio && isControlSwarm)
            OnSwarmLooseFight.Raise(groupID);
    }

    /// <summary>
    /// Replaces the number of charges instead of adding to it: 3 on top of 2 gives 3.
    /// </summary>
    public void ActivateShield(int count) => ShieldCount = count;

    /// <summary>
    /// Doesn't check that a charge is left; TakeWithShield does so before it calls this.
    /// </summary>
    public void RemoveShield()
    {
        ShieldCount--;
        ParentGroup?.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>Makes the swarm invincible for some seconds; 0 changes nothing.</summary>
    public void SetInvincible(int timeInSeconds)
    {
        if (timeInSeconds > 0)
            MakeInvincible(timeInSeconds);
    }

    /// <summary>
    /// The flag set here lasts until the invincibility timer runs out or the swarm begins anew.
    /// </summary>
    public void SetInvincibleByProtectiveShield(int timeInSeconds)
    {
        if (timeInSeconds < 1)
            return;
        MakeInvincible(timeInSeconds);
        IsInvincibleWithProtectiveShield = true;
    }

    public void SetPowerStar(float timeInSeconds)
    {
        if (timeInSeconds > 0)
            CurrentSubSwarmState = SubSwarmState.PowerStar;
        powerStarTimer = timeInSeconds;
    }

    /// <summary>
    /// Restarts the countdown instead of extending it: 3 seconds on top of 2 remaining gives 3, not
    /// 5.
    /// </summary>
    void MakeInvincible(float seconds)
    {
        CurrentSubSwarmState = SubSwarmState.Invincible;
        invincibleTimer = seconds;
    }

    /// <summary>Whichever timer ends first ends both states.</summary>
    void CountDownStates()
    {
        if (HasJustEnded(ref invincibleTimer))
        {
            IsInvincibleWithProtectiveShield = false;
            ReturnToNormal();
        }
        if (HasJustEnded(ref powerStarTimer))
            ReturnToNormal();
    }

    /// <summary>
    /// True only in the step in which the timer runs out, so its end is handled once. With 0.05
    /// seconds left and a step of 0.02, it returns false at 0.03 and 0.01, true at -0.01, and false
    /// from then on.
    /// </summary>
    static bool HasJustEnded(ref float timer)
    {
        if (timer <= 0)
            return false;
        timer -= Time.Step;
        return timer <= 0;
    }

    void ReturnToNormal()
    {
        // A timer started before the swarm became the golden goat still runs out. Without this
        // check, its end would set the goat's sub-state to Normal.
        if (CurrentSwarmState == SwarmState.GoldenGoat)
            return;
        CurrentSubSwarmState = SubSwarmState.Normal;
        ParentGroup?.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>Turns the swarm into the golden goat or back: one beast in place of all soldiers.</summary>
    public void SetGoldenGoat(bool isGoldenGoat)
    {
        CurrentSwarmState = isGoldenGoat ? SwarmState.GoldenGoat : SwarmState.Normal;
        CurrentSubSwarmState = isGoldenGoat ? SubSwarmState.GoldenGoat : SubSwarmState.Normal;
        // A swarm out of view needs no new bodies; one in view gives up its old ones first, so
        // that ShowBoids draws it in its new form.
        if (!IsVisible)
            return;
        ReleaseBoids();
        ShowBoids();
    }

    /// <summary>Begins to aim, or ends it when it aims that way already.</summary>
    public void SwitchRangeAttack(SwarmState setToState) =>
        CurrentSwarmState = CurrentSwarmState == setToState ? SwarmState.Normal : setToState;

    /// <summary>An area attack hits the swarm; every peer applies it.</summary>
    public void HitByRangeAttack(int attackerSwarmGroupID, int boidDamage, HitByType hitByType)
    {
        StartFight(true, false, FightType.Direct);
        SlowDownByHit();
        // A blow taken by a shield still slows the swarm and makes it invincible, but raises no
        // hit signal and counts for no quest.
        if (TakeWithShield())
            return;
        // In the tutorial a control swarm keeps at least one soldier: damage of 15 to 10 soldiers
        // becomes 9.
        if (isControlSwarm && TutorialController.IsInTutorial)
            boidDamage = Math.Min(boidDamage, boidCount - 1);
        var isByLocalPlayer = attackerSwarmGroupID == Multiplayer.Client.Room.Local.Actor;
        if (isByLocalPlayer)
            OnSwarmHitByRangeAttack.Raise(this, boidDamage);
        if (hitByType == HitByType.Dragon)
            OnSwarmHitByDragon.Raise(groupID);
        // Must come before Lose, which changes boidCount. Damage of 30 to 20 soldiers counts as 20
        // soldiers and a kill. Hits on one's own army count for no quest, though the signal above
        // is raised for them too.
        if (isByLocalPlayer && attackerSwarmGroupID != groupID)
            CountHit(Math.Min(boidDamage, boidCount), isKill: boidDamage >= boidCount, hitByType);
        Lose(boidDamage, attackerSwarmGroupID, hitByType);
    }

    static void CountHit(int soldiers, bool isKill, HitByType hitByType)
    {
        var quests = MissionController.Instance;
        quests?.CheckMission(MissionType.Battle, MissionTarget.Soldier, soldiers);
        if (!isKill)
            return;
        // Kinds without a case, such as Dragon, count the soldiers but no special kill.
        switch (hitByType)
        {
            case HitByType.RangeAttack: quests?.CheckMission(MissionType.RangeAttack, MissionTarget.RangeAttackKill, 1); break;
            case HitByType.HeroRangeAttack: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithMjolnarHeroSkill, 1); break;
            case HitByType.Bomb: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithBomb, 1); break;
            case HitByType.BombByRangeAttack: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithBombByRangeAttack, 1); break;
            case HitByType.PoisonCloud: quests?.CheckMission(MissionType.Battle, MissionTarget.KillWithPoisonCloud, 1); break;
        }
    }

    /// <summary>An army lands on the swarm.</summary>
    public void HitByTeleporterAttack(int attackerSwarmGroupID, int boidDamage)
    {
        StartFight(true, false, FightType.Direct);
        if (!TakeWithShield())
            Lose(boidDamage, attackerSwarmGroupID, HitByType.None);
    }

    public void HitByTerrorGoatBomb(int attackerSwarmGroupID, int boidDamage)
    {
        StartFight(true, false, FightType.Direct);
        SlowDownByHit();
        // HitByTerrorGoat checks for shields again, but it is reached only when none were left, so
        // one bomb never costs two charges.
        if (!TakeWithShield())
            HitByTerrorGoat(attackerSwarmGroupID, boidDamage);
    }

    public void HitByTerrorGoat(int attackerSwarmGroupID, int boidDamage)
    {
        StartFight(true, false, FightType.Direct);
        OnSwarmHitByTerrorGoat.Raise(attackerSwarmGroupID, groupID);
        if (!TakeWithShield())
            Lose(boidDamage, attackerSwarmGroupID, HitByType.TerrorGoat);
    }

    void SlowDownByHit() => SlowDown(Balancing.Instance.SlowDownFactorOnRangeAttackHit, Balancing.Instance.SlowDownTimeOnRangeAttackHit);

    /// <summary>
    /// Uses up one charge if there is one, however large the blow; true means that the caller must
    /// not remove soldiers.
    /// </summary>
    bool TakeWithShield()
    {
        if (shieldCount < 1)
            return false;
        RemoveShield();
        return true;
    }

    /// <summary>Loses soldiers. Only the master says that none are left.</summary>
    void Lose(int boidDamage, int attackerSwarmGroupID, HitByType hitByType)
    {
        // Damage equal to the count already falls to the other branch: 20 against 20 leaves
        // nobody. On peers other than the master, such a blow changes nothing here, and the count
        // stays as it was.
        if (boidDamage < boidCount)
            RemoveBoids(boidDamage);
        else if (Multiplayer.Client.Room.IsMaster)
        {
            // Set before the swarm is deactivated, so that whatever reads it during that call
            // finds this attacker.
            SwarmsController.Instance!.LastWinningSwarmGroup = attackerSwarmGroupID;
            StopAndDeactivateSwarm(false, hitByType);
        }
    }
}
