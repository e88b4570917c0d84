namespace Skirmora.UI;

/// <summary>Web pages that greet the player by name. They open in the system's browser.</summary>
public static class NewsWebView
{
    /// <summary>Adds the player's identity to the page's address.</summary>
    public static string AddressFor(string url) => WebPage.Tell(url,
        $"FirstName={Uri.EscapeDataString(Player.Instance?.PlayerName ?? "")}&inviter={Uri.EscapeDataString(GameState.Instance?.UserIdFromServer ?? "")}");
}
