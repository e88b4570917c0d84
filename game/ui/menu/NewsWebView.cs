namespace Skirmora.UI;

/// <summary>Pages that greet the player by name. The system's browser shows them.</summary>
public static class NewsWebView
{
    /// <summary>The page's address with who the player is.</summary>
    public static string AddressFor(string url)
    {
        var (page, mark) = url.Split('#', 2) is [var before, var after] ? (before, "#" + after) : (url, "");
        return $"{page}{(page.Contains('?') ? '&' : '?')}FirstName={Uri.EscapeDataString(Player.Instance?.PlayerName ?? "")}"
            + $"&inviter={Uri.EscapeDataString(GameState.Instance?.UserIdFromServer ?? "")}{mark}";
    }
}
