using System.Globalization;

namespace Skirmora;

// Texts and colours.
public static partial class Helpers
{
    /// <summary>Writes a price: "€4.99" in English, and "4,99 €" in the other languages.</summary>
    public static string WritePrice(float euros) => Texts.Language == "en" ? Phrase.Of($"€{euros:N2}") : Phrase.Of($"{euros:N2} €");

    /// <summary>Writes a number of seconds: "1.6" in English, and "1,6" in the other languages.</summary>
    public static string WriteSeconds(float seconds) => Phrase.Of($"{seconds:0.##}");

    /// <summary>Writes a percentage: "20%" in English and Italian, "20 %" in the other languages.</summary>
    public static string WritePercent(int percent) => Phrase.Of($"{percent}{(Texts.Language is "en" or "it" ? "" : " ")}%");

    /// <summary>Writes by how many percent something changes: "+20%" or "−35%".</summary>
    public static string WriteChange(int percent) => Phrase.Of($"{(percent < 0 ? '−' : '+')}{WritePercent(Math.Abs(percent))}");

    /// <summary>The hero's name without the nation, such as "Nurgrim" for Vikings_Nurgrim.</summary>
    public static string GetHeroEnumName(int heroId)
    {
        var name = ((Hero.HeroIds)heroId).ToString();
        return name[(name.IndexOf('_') + 1)..];
    }

    /// <summary>The first word of the hero's name in the player's language.</summary>
    public static string GetLocalizedHeroName(int heroId) =>
        Texts.Get($"Hero.{(Hero.HeroIds)heroId}".Replace('_', '.')).Split(' ')[0];

    public static string ColorToHex(Color color) => $"{color.R:X2}{color.G:X2}{color.B:X2}";

    /// <summary>The colour written as RRGGBB, with or without a "#"; invisible if the text is too short.</summary>
    public static Color HexToColor(string hex)
    {
        var digits = hex.Replace("#", "");
        return digits.Length < 6
            ? default
            : Color.Of(uint.Parse(digits.AsSpan(0, 6), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));
    }

    /// <summary>The parts between the separators, without empty ones; a text without separators is one part, even if empty.</summary>
    [Unused] public static IEnumerable<string> GetSplit(string s, char c) => s.Contains(c) ? s.Split(c, StringSplitOptions.RemoveEmptyEntries) : [s];
}
