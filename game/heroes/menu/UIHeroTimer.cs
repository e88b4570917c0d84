namespace Skirmora.UI;

/// <summary>How long the hero still leads.</summary>
public sealed class UIHeroTimer : Widget
{
    readonly Caption timerText = new("", 34) { Size = new(250, 44) };

    protected override Element Compose() => timerText;

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, Show);
        Hear(Nation.OnCurrentHeroChanged, _ => Show());
        Show();
    }

    void Show() => timerText.Text = Helpers.GetTimeStringFromTimeSpan(GetTimeLeft());

    /// <summary>Zero when no hero leads.</summary>
    public static TimeSpan GetTimeLeft() => Player.Instance?.CurrentNation is { } nation && nation.GetCurrentHero() != null
        ? TimeSpan.FromTicks(Math.Max(0, nation.HeroTimer.GetTimeLeft().Ticks))
        : TimeSpan.Zero;
}
