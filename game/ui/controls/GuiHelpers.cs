namespace Skirmora.UI;

/// <summary>Helpers for several screens.</summary>
public static class GuiHelpers
{
    const int LongestInList = 12;

    /// <summary>A player's name without its number, short enough for lists.</summary>
    public static string WriteInList(string nick) => TrimPlayerName(Helpers.GetPlayerNameWithoutId(nick), LongestInList);

    /// <summary>Truncates a name that is too long, and ends it with three dots.</summary>
    public static string TrimPlayerName(string playerName, int maxLength) => Trim(playerName, maxLength, "...");

    /// <summary>Truncates text that is too long, and ends it with a dot.</summary>
    [Unused] public static string TrimString(string currentString, int maxLength) => Trim(currentString, maxLength, ".");

    /// <summary>Shows an element and makes it pop up, even if it was already visible.</summary>
    public static void PopUp(this Element element)
    {
        element.StopTweens();
        (element.Alpha, element.LocalScale) = (1, new(0.4f));
        element.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
    }

    static string Trim(string text, int maxLength, string end) => text.Length <= maxLength ? text : text[..maxLength] + end;
}
