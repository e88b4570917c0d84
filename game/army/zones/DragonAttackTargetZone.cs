using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>
/// A dragon's fireball. It flies in a straight line until it hits an enemy or the border. Only the master decides who is hit, from where the army's
/// player sees the enemies.
/// </summary>
public sealed class DragonAttackTargetZone(Sprite ball) : AttackZone, IStep, IFrame
{
    public const string Name = "DragonAttackTargetZone";

    /// <summary>The greatest distance from its army at which a fireball can start, in units.</summary>
    const float LongestReach = 60;

    public const float Radius = 1.2f;

    const float FramesPerSecond = 12;

    /// <summary>The fireball's flying height, and how far it descends per physics step until it gets there.</summary>
    const float Height = 2.5f, Sinking = 0.5f;

    readonly Picture[] pictures = Pictures.Frames("attack/fireball");

    /// <summary>The fireball's movement per physics step.</summary>
    Vector3 way;
    bool isDamageApplied;

    /// <summary>How many seconds the news of the fireball has taken to arrive here.</summary>
    double newsAge;

    /// <summary>The values that the fireball is created with.</summary>
    /// <param name="Speed">Units per physics step.</param>
    public readonly record struct Record(Vector3 Direction, int Damage, float Speed, int ArmyId)
    {
        public ReadOnlySpan<Value> Write() => LendRow(Direction, Damage, Speed, ArmyId);

        public static Record? Read(SharedObject made) =>
            made.Values is [var direction, var damage, var speed, var army]
            && direction.TryGet(out Vector3 way) && damage.TryGet(out int soldiers) && speed.TryGet(out float units) && army.TryGet(out int armyId)
                ? new(way, soldiers, units, armyId)
                : null;
    }

    /// <summary>Whether a peer may create this fireball: only for its own army, and no stronger than its card allows.</summary>
    public static bool IsHonest(SharedObject made)
    {
        if (Record.Read(made) is not { } fire || made.Attacker(fire.ArmyId) is not { } army
            || army.GetActiveSkill(ActiveSkillType.Dragon) is not ActiveSkillDragon { MayBreatheFire: true } skill)
            return false;
        var card = skill.GetActiveSkillData();
        return fire.Damage >= 0 && fire.Damage <= card.Damage && fire.Speed > 0 && fire.Speed <= card.Speed
            && fire.Direction.Length() is > 0.9f and < 1.1f && made.IsNear(army, LongestReach);
    }

    protected override void Created()
    {
        base.Created();
        Shared.Receive("SendDestroyDragonAttack", From.Master, Burst);
    }

    protected override void Begin()
    {
        if (Record.Read(Shared) is not { } fire)
            return;
        (Damage, ArmyId, way) = (fire.Damage, fire.ArmyId, fire.Direction with { Y = 0 } * fire.Speed);
        newsAge = Multiplayer.Client.Room.NewsAge;
        var heading = Camera.ToView(way);
        ball.Roll = -float.RadiansToDegrees(MathF.Atan2(heading.Y, heading.X));
        (Army?.GetActiveSkill(ActiveSkillType.Dragon) as ActiveSkillDragon)?.NoteFire();
    }

    void IStep.Step()
    {
        var place = Object.Position + way;
        Object.Position = place with { Y = MathF.Max(Height, place.Y - Sinking) };
        if (EnvironmentController.Instance?.GetEnvironemtBorderCollisionNormal(Object.Position) is { } normal && normal != Vector3.Zero)
            Hit();
        else if (IsMaster && !isDamageApplied && FindVictim() is { } enemy)
        {
            base.Enter(enemy);
            Hit();
        }
    }

    SwarmController? FindVictim() =>
        FindEnemiesAround(Radius, newsAge).Find(static enemy => enemy.CurrentSubSwarmState != SubSwarmState.Invincible);

    void IFrame.Frame() => ball.Picture = pictures[(int)(Time.Now * FramesPerSecond) % pictures.Length];

    protected override void Touch(BombImpactZone bomb) => bomb.TriggerBombByAttack(ArmyId);

    /// <summary>Does nothing: what touches the fireball here may be elsewhere for the army's player.</summary>
    protected override void Enter(SwarmController swarm)
    {
    }

    void Hit()
    {
        if (!IsMaster || isDamageApplied)
            return;
        isDamageApplied = true;
        HitTargets(HitByType.Dragon);
        Shared.Call("SendDestroyDragonAttack", To.All);
    }

    void Burst()
    {
        FXPool.Instance?.Play(PoolType.FireballDown, Object.Position with { Y = 0 });
        End();
    }
}
