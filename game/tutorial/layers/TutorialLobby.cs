namespace Skirmora.UI;

/// <summary>Shows a newcomer in the lobby how to start a battle. Meanwhile, the close button doesn't respond.</summary>
public sealed class TutorialLobby : TutorialLayer
{
    readonly Element tutorialContent = Hand(Spot.Bottom, new(0, 150));
    readonly RoundButton closeButton = new("red", "mark/close") { Anchor = Spot.TopRight, Place = new(-40, -40) };

    protected override IEnumerable<Element> Parts => [tutorialContent, closeButton];

    protected override void Activated()
    {
        base.Activated();
        closeButton.OnClick = static () => MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
        closeButton.IsUsable = true;
        Show(false, tutorialContent, Background);
    }

    protected override void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        tutorialContent.IsActiveSelf = dialogIndex == TutorialController.LastDialog;
        closeButton.IsUsable &= dialogIndex != TutorialController.LastDialog;
    }
}
