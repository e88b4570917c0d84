namespace Skirmora.UI;

/// <summary>
/// Tells a player why there is nobody else whose system speaks no language of those who meet online, and lets him play with them all the same.
/// Anybody else sees nothing of it.
/// </summary>
/// <param name="reason">Says that the player is offline.</param>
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
