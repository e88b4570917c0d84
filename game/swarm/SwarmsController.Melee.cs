using ColliderType = Skirmora.SwarmLogic.SwarmCollider.ColliderType;

namespace Skirmora.SwarmLogic;

// Contacts between swarms. Every peer detects them, but only the master decides who wins a fight and which swarms merge.
public sealed partial class SwarmsController
{
    /// <summary>The score of a swarm that is touched from behind. The higher score wins a fight.</summary>
    const int TouchedFromBehind = -1;
    const int PowerStarScore = 10_000;
    const int GoldenGoatScore = -1000;

    /// <summary>How many seconds two swarms keep avoiding each other after they have parted.</summary>
    const float GrudgeTime = 5;

    /// <summary>Seconds between a strike from behind and the message that tells the player about it.</summary>
    const float CriticalHitDelay = 1;

    /// <summary>How many units apart two swarms may be on the master's peer when their player sees them touch.</summary>
    const float Leeway = 2;

    readonly record struct Parting(SwarmController One, SwarmController Other, double Due);

    readonly List<Parting> partings = [];
    readonly MasterWatch masterWatch = new();

    /// <summary>Raised when two swarms of different armies collide, with the place.</summary>
    public static Signal<SwarmController, SwarmController, Vector3> OnEnemyArmyCollision { get; } = new();

    public static Signal<SwarmController, SwarmController, Vector3> OnEnemyArmySeparation { get; } = new();

    /// <summary>Raised when a swarm of the local player has hit an enemy from behind, with how many seconds to wait before saying so.</summary>
    public static Signal<float> OnPlayerSwarmHitCritical { get; } = new();

    /// <summary>Called by each of two volumes that begin to touch.</summary>
    public void StartSwarmCollision(SwarmCollider swarmCollider1, SwarmCollider swarmCollider2)
    {
        var (one, other) = (swarmCollider1.CurrentSwarmController, swarmCollider2.CurrentSwarmController);
        if (one.GetGroupId() == other.GetGroupId())
            return;
        if (!one.StayAwayFromThisSwarms.Contains(other))
            one.StayAwayFromThisSwarms.Add(other);
        // Each contact is reported twice. Only one of the reports is used.
        if (one.GetGroupId() > other.GetGroupId())
            return;
        if (one.IsInvincible() || other.IsInvincible())
        {
            MeetInvincible(one, other);
            return;
        }
        OnEnemyArmyCollision.Raise(one, other, GetArmyCollisionCenter(one, other));
        var (half, otherHalf) = (swarmCollider1.CurrentColliderType, swarmCollider2.CurrentColliderType);
        if (Multiplayer.Client.Room.IsMaster)
        {
            Judge(one, half, other, otherHalf);
            return;
        }
        ReportStrike(one, half, other, otherHalf);
        ReportStrike(other, otherHalf, one, half);
        // If one has a shield, it breaks and there is no fight to wait for. Only armies that meet head-on are sure to touch on the master's peer, too.
        if (one.ShieldCount < 1 && other.ShieldCount < 1 && (half, otherHalf) == (ColliderType.Attacking, ColliderType.Attacking))
            masterWatch.AwaitFight(one, other);
    }

    /// <summary>
    /// Tells the master if the local player has struck an enemy from behind. On the master's peer, an enemy who flees is farther ahead, and the two might
    /// never touch.
    /// </summary>
    static void ReportStrike(SwarmController striker, ColliderType half, SwarmController struck, ColliderType struckHalf)
    {
        if (striker.IsOwnPlayerSwarm && (half, struckHalf) == (ColliderType.Attacking, ColliderType.Defending))
            striker.ParentGroup!.Network.SendStrike(striker.GetSwarmId(), struck.GetSwarmId());
    }

    /// <summary>Called when the player of this army has struck an enemy from behind. The master lets them fight if that is possible as seen from here.</summary>
    internal void JudgeStrike(SwarmGroupController army, int strikerId, int struckId)
    {
        if (Multiplayer.Client.Room.IsMaster
            && GetSwarmControllerOfSwarmId(strikerId) is { } striker && GetSwarmControllerOfSwarmId(struckId) is { } struck
            && striker.ParentGroup == army && struck.ParentGroup != army
            && !striker.IsInvincible() && !struck.IsInvincible() && CanHaveStruck(striker, struck))
            Judge(striker, ColliderType.Attacking, struck, ColliderType.Defending);
    }

    /// <summary>Whether the striker was just behind the enemy, and facing them, as its player saw it.</summary>
    static bool CanHaveStruck(SwarmController striker, SwarmController struck)
    {
        // Orders arrive before the strikes that follow them, so the striker is already where it struck.
        var (from, heading) = striker.SeenBefore(0);
        var (to, facing) = struck.SeenBefore(Multiplayer.Client.Room.NewsAge);
        var way = to - from;
        return way.Length() < striker.GetRadius() + struck.GetRadius() + Leeway && Faces(heading, way) && Faces(facing, way);
    }

    static bool Faces(float angle, Vector3 way) => MathF.Abs(MathF.IEEERemainder(way.Angle() - angle, 360)) < 90;

    static bool IsHarmless(int scoreA, int scoreB) => scoreA == TouchedFromBehind && scoreB == TouchedFromBehind;

    void Judge(SwarmController a, ColliderType halfA, SwarmController b, ColliderType halfB)
    {
        var (scoreA, scoreB) = (Score(a, halfA), Score(b, halfB));
        if (IsHarmless(scoreA, scoreB))
            return;
        var isStunned = scoreA == TouchedFromBehind && a.GetSwarmStrength() > b.GetSwarmStrength()
            || scoreB == TouchedFromBehind && b.GetSwarmStrength() > a.GetSwarmStrength()
            || a.IsGoldenGoat || b.IsGoldenGoat;
        var lead = scoreA != scoreB ? scoreA - scoreB : Edge(a, b) - Edge(b, a);
        if (lead == 0)
            lead = a.GetCurrentBoidCount() - b.GetCurrentBoidCount();
        // Exact ties are possible, because all swarms have the same maximum size. They are decided at random.
        if (lead > 0 || lead == 0 && Dice.Rules.Chance(0.5f))
            LetFight(a, b, isStunned);
        else
            LetFight(b, a, isStunned);
    }

    static int Score(SwarmController swarm, ColliderType half) =>
        swarm.IsGoldenGoat ? GoldenGoatScore
        : swarm.CurrentSubSwarmState == SubSwarmState.PowerStar ? PowerStarScore
        : half == ColliderType.Defending ? TouchedFromBehind
        : swarm.GetSwarmStrength();

    static float Edge(SwarmController attacker, SwarmController defender) =>
        attacker.ParentGroup!.GetSwarmUpgrades().Attack - defender.ParentGroup!.GetSwarmUpgrades().Defense;

    void LetFight(SwarmController winner, SwarmController loser, bool isSwarmStunned)
    {
        if (loser.ShieldCount < 1)
        {
            winner.ParentGroup!.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), isSwarmStunned, -1, FightType.Direct);
            return;
        }
        loser.StartFight(true, false, FightType.Direct);
        loser.RemoveShield();
    }

    /// <summary>Handles contact with an invincible swarm. Nobody loses soldiers, unless a hero's shield strikes back.</summary>
    static void MeetInvincible(SwarmController one, SwarmController other)
    {
        CountDefense(one);
        CountDefense(other);
        if (!Multiplayer.Client.Room.IsMaster)
            return;
        StrikeBack(one, other);
        StrikeBack(other, one);
    }

    static void CountDefense(SwarmController swarm)
    {
        if (swarm.IsOwnPlayerSwarm && swarm.ParentGroup!.CurrentActiveHeroEffectType == Enums.EffectType.ProtectiveShield)
            MissionController.Instance?.CheckMission(MissionType.Battle, MissionTarget.DefendWithBjornHeroSkill, 1);
    }

    static void StrikeBack(SwarmController shielded, SwarmController attacker)
    {
        if (shielded is { IsInvincibleWithProtectiveShield: true, ParentGroup.HeroSkillData: { SkillType: ActiveSkillType.ProtectiveShield, Damage: > 0 } skill }
            && shielded.IsInvincible() && attacker.IsVulnerable)
            shielded.ParentGroup.SendFightSwarms(shielded.GetSwarmId(), attacker.GetSwarmId(), true, skill.Damage, FightType.Direct);
    }

    /// <summary>Called by each of two volumes that no longer touch.</summary>
    public void StopSwarmCollision(SwarmCollider swarmCollider1, SwarmCollider swarmCollider2)
    {
        var (one, other) = (swarmCollider1.CurrentSwarmController, swarmCollider2.CurrentSwarmController);
        if (one.GetGroupId() != other.GetGroupId())
            Remember(new(one, other, Time.Now + GrudgeTime));
        OnEnemyArmySeparation.Raise(one, other, GetArmyCollisionCenter(one, other));
    }

    void Remember(Parting latest)
    {
        for (var i = 0; i < partings.Count; i++)
            if (partings[i].One == latest.One && partings[i].Other == latest.Other)
            {
                partings[i] = latest;
                return;
            }
        partings.Add(latest);
    }

    /// <summary>Called when the master has decided a fight.</summary>
    internal void NoteFight() => masterWatch.BeginAnew();

    void IStep.Step()
    {
        masterWatch.Step();
        ForgetPartings();
    }

    /// <summary>Makes swarms stop avoiding each other some time after they have parted.</summary>
    void ForgetPartings()
    {
        for (var i = partings.Count - 1; i >= 0; i--)
        {
            var (one, other, due) = partings[i];
            if (Time.Now < due)
                continue;
            partings.RemoveAt(i);
            // The swarms may still be touching, because front and rear report their contacts separately, or they may have met again.
            if (Touch(one, other))
                partings.Add(new(one, other, Time.Now + GrudgeTime));
            else
                one.StayAwayFromThisSwarms.Remove(other);
        }
    }

    internal static bool Touch(SwarmController one, SwarmController other) =>
        one.IsAlive() && other.IsAlive()
        && Vector3.Distance(one.GetSwarmPosition(), other.GetSwarmPosition()) < one.GetRadius() + other.GetRadius();

    /// <summary>Called in every step by each of two swarms whose centres touch. Merges them if they belong to the same army.</summary>
    public void FinishMerge(SwarmController swarmController1, SwarmController swarmController2)
    {
        if (!Multiplayer.Client.Room.IsMaster
            || swarmController2.GetSwarmId() < swarmController1.GetSwarmId()
            || swarmController1.GetGroupId() != swarmController2.GetGroupId()
            || swarmController1.CurrentSwarmState != SwarmState.Normal || swarmController2.CurrentSwarmState != SwarmState.Normal)
            return;
        // The swarm with the hero absorbs the other.
        if (swarmController1.HasHero)
            swarmController1.ParentGroup?.FinishMergeSwarms(swarmController1, swarmController2);
        else
            swarmController1.ParentGroup?.FinishMergeSwarms(swarmController2, swarmController1);
    }

    /// <summary>Reports that the player struck an enemy from behind.</summary>
    internal static void ReportCriticalHit() => OnPlayerSwarmHitCritical.Raise(CriticalHitDelay);

    /// <summary>The point on the first swarm's edge that faces the second one.</summary>
    public static Vector3 GetArmyCollisionCenter(SwarmController swarm1, SwarmController swarm2) =>
        swarm1.GetSwarmPosition() + (swarm2.GetSwarmPosition() - swarm1.GetSwarmPosition()).Direction() * swarm1.GetRadius();
}
