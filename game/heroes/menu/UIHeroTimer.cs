namespace Skirmora.UI;

/// <summary>How much longer the hero leads.</summary>
public sealed class UIHeroTimer : Widget
{
    readonly Countdown countdown = new();

    protected override Element Compose() => countdown;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, Show);
        Hear(Nation.OnCurrentHeroChanged, _ => Show());
        Show();
    }

    void Show() => countdown.Left = GetTimeLeft();

    /// <summary>Zero if no hero leads.</summary>
    public static TimeSpan GetTimeLeft() => Player.Instance?.CurrentNation is { } nation && nation.GetCurrentHero() != null
        ? TimeSpan.FromTicks(Math.Max(0, nation.HeroTimer.GetTimeLeft().Ticks))
        : TimeSpan.Zero;
}
