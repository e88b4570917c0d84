namespace Skirmora.UI;

/// <summary>
/// For players whose system language isn't used online: explains why there are no other players, and offers to play online anyway. Hidden for
/// everybody else.
/// </summary>
/// <param name="reason">The label that says that the player is offline.</param>
sealed class PlayInEnglish(Label reason) : Widget
{
    readonly TextButton button = new("green") { Size = new(440, 84), OnClick = NetworkController.PlayInEnglish };

    protected override Element Compose()
    {
        button.Caption.Says("Online.PlayInEnglish");
        return new("play in English") { Size = button.Size, Children = { button } };
    }

    protected override void Activated()
    {
        Hear(NetworkController.OnPlayerIsOffline, _ => Show());
        Show();
    }

    void Show()
    {
        button.IsActiveSelf = !Helpers.IsUnderstoodOnline;
        reason.Says(NetworkController.WhyAlone);
    }
}
