namespace Skirmora.UI;

/// <summary>Makes a piece of the main screen, or of the bar above it, fly in when that screen opens.</summary>
/// <param name="hiddenBy">How far from its place the piece waits, out of sight.</param>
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
            return;
        }
        if (MainUIController.Instance?.IsAfterAppStart() == true)
            Hide();
        // The change to the piece's own screen is already over.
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
