namespace Skirmora.UI;

/// <summary>Makes an element of the main screen, or of the bar above it, fly in when the main screen opens.</summary>
/// <param name="hiddenBy">The element's offset while it is hidden.</param>
public sealed class UIInOutTween(UIInOutTween.ParentType currentParentType, Vector2 hiddenBy) : Component
{
    public enum ParentType
    {
        TopBarScoresFriendsElement,
        TopBarNationElement,
        TopBarRubyElement,
        TopBarGoldElement,
        TopBarShareElement,
        MainMenuShopElement,
        MainMenuOptionElement,
        MainMenuForgeElement,
        MainMenuHeroElement,
        TopBarPotionElement,
        MainMenuTreasureElement,
    }

    bool isVisible = true;
    Vector2 visiblePlace;
    Tween? moving;

    Element Element => (Element)Object;

    bool IsOfTopBar => currentParentType is <= ParentType.TopBarShareElement or ParentType.TopBarPotionElement;

    static GameScreen CurrentScreen => MainUIController.Instance?.CurrentGameScreen ?? GameScreen.MainScreen;

    protected override void Created() => visiblePlace = Element.Place;

    protected override void Activated()
    {
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        if (TutorialController.IsInTutorial)
        {
            if (IsOfTopBar)
                Hide();
            // The tutorial ends on the main screen.
            Hear(TutorialController.OnCurrentTutorialStepChanged, () => HandleOnGameScreenChanged(CurrentScreen));
            return;
        }
        if (MainUIController.Instance?.IsAfterAppStart() == true)
            Hide();
        // The signal for the current screen was raised before this element was active, so handle it now.
        HandleOnGameScreenChanged(CurrentScreen);
    }

    protected override void Deactivated() => moving?.Complete();

    void HandleOnGameScreenChanged(GameScreen screen)
    {
        switch (screen)
        {
            case GameScreen.MainScreen or GameScreen.TreasureChamber:
            case GameScreen.Forge when IsOfTopBar && MainUIController.Instance is { PreviousGameScreen: GameScreen.MapResult }:
                MoveIn();
                break;
            case GameScreen.MapResult when IsOfTopBar:
                Hide();
                break;
        }
    }

    void Hide()
    {
        moving?.Stop();
        Element.Place = visiblePlace + hiddenBy;
        isVisible = false;
    }

    void MoveIn()
    {
        if (isVisible || TutorialController.IsInTutorial)
            return;
        isVisible = true;
        moving = Element.MoveTo(visiblePlace, IsOfTopBar ? 0.5f : 0.4f).Eased(Ease.OutBack);
    }
}
