namespace Skirmora.UI;

/// <summary>Pages that greet the player by name. The system's browser shows them.</summary>
public static class NewsWebView
{
    /// <summary>Adds the player's identity to the page's address.</summary>
    public static string AddressFor(string url) => WebPage.Tell(url,
        $"FirstName={Uri.EscapeDataString(Player.Instance?.PlayerName ?? "")}&inviter={Uri.EscapeDataString(GameState.Instance?.UserIdFromServer ?? "")}");
}
