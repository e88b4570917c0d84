namespace Skirmora.UI;

/// <summary>Shows on the main screen how much longer the hero leads. Hidden if there is no hero.</summary>
public sealed class UIHeroTimerMainMenu : Widget
{
    readonly Caption textTimerValue = new("", 26) { Stretch = Vector2.One, Size = new(-14, -8), Place = new(0, 2) };
    readonly Image imageTimerBg = new("panel/night") { Stretch = Vector2.One };

    protected override Element Compose()
    {
        imageTimerBg.Children.Add(textTimerValue);
        return new("hero's time") { Size = new(156, 40), Children = { imageTimerBg } };
    }

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, Show);
        Hear(Nation.OnCurrentHeroChanged, Show);
        Hear(SaveController.OnSaveGameLoaded, Show);
        Show();
    }

    void Show()
    {
        var timeLeft = UIHeroTimer.GetTimeLeft();
        imageTimerBg.IsActiveSelf = timeLeft > TimeSpan.Zero && !TutorialController.IsInTutorial;
        textTimerValue.Text = Countdown.Tell(timeLeft, unitSize: 20);
    }
}
