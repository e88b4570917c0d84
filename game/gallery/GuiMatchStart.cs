namespace Skirmora.UI;

/// <summary>A countdown from three that starts when it appears. Real matches use the countdown of <see cref="LogoAnimationCanvas"/> instead.</summary>
public sealed class GuiMatchStart : Widget
{
    readonly Caption textCountdown = new("", 220) { Size = new(900, 260) };

    public static Signal OnMatchCountdownStarted { get; } = new();

    /// <summary>Raised once a second with the seconds that are left, down to 0.</summary>
    public static Signal<int> OnMatchCountdownTimerChanged { get; } = new();

    public static Signal OnMatchCountdownEnded { get; } = new();

    protected override Element Compose() => new("match start") { Children = { textCountdown } };

    protected override void Activated()
    {
        textCountdown.Text = "";
        Run(TutorialController.Step == 0 ? AnimateTutorial() : Animate());
    }

    /// <summary>Starts the tutorial's battle after a second, without a countdown.</summary>
    static IEnumerator<Wait> AnimateTutorial()
    {
        OnMatchCountdownStarted.Raise();
        yield return Wait.Seconds(1);
        OnMatchCountdownEnded.Raise();
    }

    IEnumerator<Wait> Animate()
    {
        OnMatchCountdownStarted.Raise();
        for (var seconds = 3; seconds >= 0; seconds--)
        {
            if (seconds == 0)
                BringArmy();
            textCountdown.StopTweens();
            textCountdown.LocalScale = Vector3.One;
            textCountdown.Text = seconds > 0 ? $"{seconds}" : Texts.Get("Panel.Match.Fight");
            textCountdown.PunchScale(0.5f, 0.95f);
            OnMatchCountdownTimerChanged.Raise(seconds);
            yield return Wait.Seconds(1);
        }
        OnMatchCountdownEnded.Raise();
    }

    /// <summary>Creates or respawns the player's army.</summary>
    static void BringArmy()
    {
        if (SwarmGroupController.Instance is { } army)
            army.Respawn(isBot: false, forceRespawn: false);
        else
            UnitCreator.Instance?.StartCreatePlayer(instant: true, legionCount: 1);
    }
}
