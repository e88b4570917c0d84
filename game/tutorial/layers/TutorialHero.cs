namespace Skirmora.UI;

/// <summary>Presents the heroes one after another when a newcomer first opens their screen.</summary>
public sealed class TutorialHero : TutorialLayer
{
    const float SecondsBefore = 1, SecondsEach = 0.7f;

    readonly Element buttonUse = Hand(Spot.Bottom, new(0, 110)), buttonClose = Hand(Spot.TopRight, new(-60, -60));
    bool isInit;

    /// <summary>Raised to switch to the previous hero.</summary>
    public static Signal OnTuturialPreviousHeroSelected { get; } = new();

    /// <summary>Raised when all heroes have been shown.</summary>
    public static Signal OnTuturialHeroAnimationFinished { get; } = new();

    protected override IEnumerable<Element> Parts => [buttonUse, buttonClose];

    protected override void Activated()
    {
        base.Activated();
        Show(false, buttonUse, buttonClose);
        Background.IsActiveSelf = IsFirstVisit;
        // The background is nearly invisible here, but still blocks presses.
        Background.Color = Color.Black.WithAlpha(0.01f);
        if (!IsFirstVisit || isInit)
            return;
        isInit = true;
        Run(SwitchHeroes());
    }

    static IEnumerator<Wait> SwitchHeroes()
    {
        var heroes = Balancing.Instance.IsNewHeroesEnabled ? 6 : 5;
        yield return Wait.Seconds(SecondsBefore);
        for (var i = 1; i < heroes; i++)
        {
            OnTuturialPreviousHeroSelected.Raise();
            yield return Wait.Seconds(SecondsEach);
        }
        OnTuturialHeroAnimationFinished.Raise();
    }

    protected override void HandleOnTutorialDialogClosed(int dialogIndex) => Show(false, buttonUse, buttonClose);
}
