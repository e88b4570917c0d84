namespace Skirmora.SwarmLogic;

/// <summary>Where a hero strikes: a mark in his army's colour, filled by a growing disc until the attack hits.</summary>
public abstract class HeroStrikeZone(Ring mark, Ring countdown) : AttackZone
{
    /// <summary>The values that the zone is created with.</summary>
    /// <param name="Delay">Seconds until the attack hits.</param>
    public readonly record struct Record(int Damage, float Size, float Delay, int ArmyId)
    {
        public ReadOnlySpan<Value> Write() => LendRow(Damage, Size, Delay, ArmyId);

        public static Record? Read(SharedObject made) =>
            made.Values is [var damage, var size, var delay, var army]
            && damage.TryGet(out int soldiers) && size.TryGet(out float radius) && delay.TryGet(out float seconds) && army.TryGet(out int armyId)
                ? new(soldiers, radius, seconds, armyId)
                : null;

        /// <summary>Whether the attack is no stronger, larger or sooner than the army's card allows.</summary>
        public bool IsWithin(int damage, float size, float delay) =>
            Damage >= 0 && Damage <= damage && Size > 0 && Size <= size && Delay >= delay && Delay < 2 * delay + 1;
    }

    protected float Size { get; private set; }

    protected bool IsInView => mark.IsInView;

    protected override void Begin()
    {
        if (Record.Read(Shared) is not { } zone)
            return;
        (Damage, Size, ArmyId) = (zone.Damage, zone.Size, zone.ArmyId);
        Object.Get<Volume>()!.Radius = Size;
        var color = Army?.GroupColor ?? Color.White;
        (mark.Color, countdown.Color) = (color, color);
        (mark.Fill, countdown.Fill) = (color.WithAlpha(0.15f), color.WithAlpha(0.35f));
        mark.Radius = 0;
        Object.Tween(mark, 0, Size, zone.Delay / 4, static (mark, radius) => mark.Radius = radius).Eased(Ease.OutBack);
        CountDown(countdown, Size, zone.Delay);
        AfterStart(zone.Delay, static (HeroStrikeZone zone) => zone.Strike());
    }

    protected abstract void Strike();

    protected void Play(FXPool.PoolType kind)
    {
        if (IsInView)
            FXPool.Instance?.Play(kind, Object.Position, Size);
    }
}
