namespace Skirmora.UI;

/// <summary>Shows how much longer the hero leads.</summary>
public sealed class UIHeroTimer : Widget
{
    readonly Countdown countdown = new();

    protected override Element Compose() => countdown;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, Show);
        Hear(Nation.OnCurrentHeroChanged, Show);
        Show();
    }

    void Show() => countdown.Left = GetTimeLeft();

    /// <summary>The time left for the leading hero; zero if there is none.</summary>
    public static TimeSpan GetTimeLeft() => Player.Instance?.CurrentNation is { } nation && nation.GetCurrentHero() != null
        ? TimeSpan.FromTicks(Math.Max(0, nation.HeroTimer.GetTimeLeft().Ticks))
        : TimeSpan.Zero;
}
