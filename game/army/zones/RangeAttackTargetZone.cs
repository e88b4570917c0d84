using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>The target area of a volley: a mark in the army's colour. A disc grows inside it, and the arrows hit when it fills the mark.</summary>
public sealed class RangeAttackTargetZone(Ring mark, Ring rim, Ring countdown, Sprite target) : AttackZone
{
    public const string Name = "RangeAttackTargetZone";

    /// <summary>
    /// RimWidth is the width of the dark rim that makes the mark stand out on sand and light grass. TargetRadius is the radius at which the target's
    /// picture has its original size.
    /// </summary>
    public const float RimWidth = 0.25f, TargetRadius = 9;

    /// <summary>Seconds for which the arrows are visible in the air before they hit.</summary>
    const float FallTime = 1;

    const byte StarsForFire = 2;

    static readonly Action<RangeAttackTargetZone> DropFireball = static zone => zone.DropNext();

    float size;
    byte stars;

    /// <summary>How many fireballs are still to fall.</summary>
    int fireballs;

    static float SecondsBetweenFireballs => Dice.Effects.Float(0.08f, 0.16f);

    /// <summary>Raised when arrows have hit the ground in view, with their army's id and the place.</summary>
    public static Signal<int, Vector3> OnRangeAttackArrowsHitTargetArea { get; } = new();

    /// <summary>The values that the zone is created with.</summary>
    /// <param name="Delay">Seconds until the arrows hit.</param>
    public readonly record struct Record(int Damage, float Size, float Delay, byte Stars, int ArmyId, Enums.Direction Direction)
    {
        public ReadOnlySpan<Value> Write() => LendRow(Damage, Size, Delay, Stars, ArmyId, (int)Direction);

        public static Record? Read(SharedObject made) =>
            made.Values is [var damage, var size, var delay, var stars, var army, var direction]
            && damage.TryGet(out int soldiers) && size.TryGet(out float radius) && delay.TryGet(out float seconds)
            && stars.TryGet(out byte level) && army.TryGet(out int armyId) && direction.TryGet(out int degrees)
                ? new(soldiers, radius, seconds, level, armyId, (Enums.Direction)degrees)
                : null;
    }

    /// <summary>Whether a peer may create this attack: only for its own army, and no stronger than its card allows.</summary>
    public static bool IsHonest(SharedObject made)
    {
        if (Record.Read(made) is not { } zone || made.Attacker(zone.ArmyId) is not { } army
            || army.GetActiveSkill(ActiveSkillType.RangeAttack) is not ActiveSkillRangeAttack { IsTooEarly: false } arrows)
            return false;
        var tuning = Balancing.Instance;
        return zone.Damage >= 0 && zone.Damage <= arrows.Damage * Math.Max(1, army.SwarmUpgrades.RangeAttackPower)
            && zone.Size > 0 && zone.Size <= tuning.BaseRadius + tuning.SwarmRadius.Count * tuning.RadiusSteps
            && zone.Delay >= tuning.RangeAttackDelay && zone.Delay < 2 * tuning.RangeAttackDelay + 1;
    }

    protected override void Begin()
    {
        if (Record.Read(Shared) is not { } zone)
            return;
        (Damage, size, stars, ArmyId) = (zone.Damage, zone.Size, zone.Stars, zone.ArmyId);
        Object.Get<Volume>()!.Radius = size;
        var color = ArmyColor;
        (mark.Color, countdown.Color, target.Color) = (color, color, color.WithAlpha(0.8f));
        (mark.Fill, countdown.Fill) = (color.WithAlpha(0.1f), color.WithAlpha(0.25f));
        Object.Tween(this, 0, size, zone.Delay / 6, static (target, radius) => target.Grow(radius)).Eased(Ease.OutBack);
        CountDown(countdown, size, zone.Delay);
        var left = zone.Delay - Age;
        if (left > FallTime && Army is { } army && army.IsAlive())
            LetFly(army, left);
        Army?.GetActiveSkill(ActiveSkillType.RangeAttack)?.NoteUse();
        AfterStart(zone.Delay - FallTime, static (RangeAttackTargetZone zone) => zone.LetArrowsFall());
        AfterStart(zone.Delay, static (RangeAttackTargetZone zone) => zone.Strike());
    }

    void Grow(float radius)
    {
        mark.Radius = radius;
        rim.Radius = radius + RimWidth;
        target.Stretch = new(radius / TargetRadius);
    }

    void LetFly(SwarmGroupController army, float seconds) =>
        FXPool.Instance?.Play(PoolType.VolleyFx, army.GetGroupCenter())?.Get<RangeAttack>()?.InitRangeAttack(Object.Position, seconds, size);

    void LetArrowsFall()
    {
        if (!mark.IsInView)
            return;
        if (FXPool.Instance?.GetPooledObject(stars < StarsForFire ? PoolType.ArrowHitFX_1 : PoolType.ArrowHitFX_2) is { } arrows)
        {
            (arrows.Position, arrows.LocalScale) = (Object.Position, new(size));
            arrows.IsActiveSelf = true;
        }
        if (stars >= StarsForFire)
        {
            fireballs = CountFireballs();
            After(SecondsBetweenFireballs, DropFireball);
        }
    }

    int CountFireballs()
    {
        var swarms = Math.Max(1, Army?.GetSwarmCount() ?? 1);
        return OptionController.Instance?.CurrentQuality switch
        {
            Enums.Quality.Low => 1,
            Enums.Quality.Medium => Math.Clamp((swarms + 1) / 2, 1, 4),
            _ => swarms,
        };
    }

    void DropNext()
    {
        FXPool.Instance?.Play(PoolType.FireballDown, Object.Position + Helpers.Vector2ToVector3(Dice.Effects.InCircle(size)));
        if (--fireballs > 0)
            After(SecondsBetweenFireballs, DropFireball);
    }

    void Strike()
    {
        if (mark.IsInView)
            OnRangeAttackArrowsHitTargetArea.Raise(ArmyId, Object.Position);
        HitTargets(HitByType.RangeAttack);
        SetOffBombs();
        if (Bombs.Count > 0 && ArmyId == Multiplayer.Client.LocalPlayer.Actor)
            MissionController.Instance?.CheckMission(MissionType.RangeAttack, MissionTarget.RangeAttackBombRemoval, Bombs.Count);
        End();
    }
}
