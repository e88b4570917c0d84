namespace Skirmora.UI;

/// <summary>Darkens the main screen until the newcomer has been greeted there.</summary>
public sealed class TutorialMainMenu : TutorialLayer
{
    const int Greeting = 30;

    readonly Element buttonMatchMaking = Hand(Spot.Bottom, new(0, 150)), buttonForge = Hand(Spot.Left, new(80, -120)), buttonHero = Hand(Spot.Left, new(210, -120));

    protected override IEnumerable<Element> Parts => [buttonMatchMaking, buttonForge, buttonHero];

    protected override void Activated()
    {
        base.Activated();
        Show(false, buttonMatchMaking, buttonForge, buttonHero);
        Background.IsActiveSelf = TutorialController.IsInTutorial;
    }

    protected override void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        Show(false, buttonMatchMaking, buttonForge, buttonHero);
        Background.IsActiveSelf &= dialogIndex != Greeting;
    }
}
