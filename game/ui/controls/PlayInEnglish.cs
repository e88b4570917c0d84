namespace Skirmora.UI;

/// <summary>Says why the player is offline. If it is because of their system language, also shows a button to play online in English.</summary>
/// <param name="reason">The label that shows the reason.</param>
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
        Hear(Multiplayer.OnLineChanged, Show);
        Show();
    }

    void Show()
    {
        button.IsActiveSelf = !Helpers.IsUnderstoodOnline;
        reason.Says(NetworkController.WhyOffline);
    }
}
