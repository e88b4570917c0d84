namespace Skirmora.UI;

/// <summary>What several screens need.</summary>
public static class GuiHelpers
{
    /// <summary>Cuts a name that is longer, and ends it with three dots.</summary>
    public static string TrimPlayerName(string playerName, int maxLength) => Trim(playerName, maxLength, "...");

    /// <summary>Cuts a text that is longer, and ends it with a dot.</summary>
    public static string TrimString(string currentString, int maxLength) => Trim(currentString, maxLength, ".");

    static string Trim(string text, int maxLength, string end) => text.Length <= maxLength ? text : text[..maxLength] + end;
}
