namespace Skirmora.UI;

/// <summary>Shows the player's name, and keeps it up to date.</summary>
public sealed class UiLabelPlayerName : Caption
{
    public UiLabelPlayerName(float size) : base("", size)
    {
        IsPlain = true;
        Components.Add(new Following());
    }

    public void UpdatePlayerName(string playerName) => Text = playerName;

    sealed class Following : Component
    {
        protected override void Activated()
        {
            Hear(Player.OnPlayerNameChanged, ((UiLabelPlayerName)Object).UpdatePlayerName);
            Hear(SaveController.OnSaveGameLoaded, Show);
            Show();
        }

        void Show() => ((UiLabelPlayerName)Object).UpdatePlayerName(Player.Instance?.PlayerName ?? "");
    }
}
