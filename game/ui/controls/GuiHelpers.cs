namespace Skirmora.UI;

/// <summary>What several screens need.</summary>
public static class GuiHelpers
{
    const int LongestInList = 12;

    /// <summary>A player's name as lists have room for it, without its number.</summary>
    public static string WriteInList(string nick) => TrimPlayerName(Helpers.GetPlayerNameWithoutId(nick), LongestInList);

    /// <summary>Cuts a name that is longer, and ends it with three dots.</summary>
    public static string TrimPlayerName(string playerName, int maxLength) => Trim(playerName, maxLength, "...");

    /// <summary>Cuts a text that is longer, and ends it with a dot.</summary>
    public static string TrimString(string currentString, int maxLength) => Trim(currentString, maxLength, ".");

    /// <summary>Shows an element from now on, whatever became of it before: it leaps out so that it is noticed.</summary>
    public static void PopUp(this Element element)
    {
        element.StopTweens();
        (element.Alpha, element.LocalScale) = (1, new(0.4f));
        element.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
    }

    static string Trim(string text, int maxLength, string end) => text.Length <= maxLength ? text : text[..maxLength] + end;
}
