namespace Skirmora;

/// <summary>What players may call themselves: up to 12 capital letters without accents, and digits.</summary>
public static class NameRule
{
    public const int Longest = 12;

    static readonly Dictionary<char, string> Plain = new()
    {
        ['Æ'] = "AE",
        ['Œ'] = "OE",
        ['ß'] = "SS",
        ['ẞ'] = "SS",
    };

    static NameRule()
    {
        foreach (var letters in (ReadOnlySpan<string>)
            ["AÀÁÂÃÄÅĀĂĄ", "CÇĆČ", "DĎĐ", "EÈÉÊËĒĖĘĚ", "GĞĢ", "IÌÍÎÏĪĮİ", "LŁĽ", "NÑŃŇ", "OÒÓÔÕÖØŌŐ", "RŔŘ", "SŚŞŠȘ", "TŤȚ", "UÙÚÛÜŪŮŰ", "YÝŸ", "ZŹŻŽ"])
            foreach (var letter in letters[1..])
                Plain.Add(letter, letters[..1]);
    }

    /// <summary>The name that comes out of what somebody typed; empty when nothing of it can be used.</summary>
    public static string Clean(string typed)
    {
        var plain = string.Concat(typed.ToUpperInvariant().Select(letter => Plain.GetValueOrDefault(letter) ?? letter.ToString()));
        return string.Concat(plain.Where(char.IsAsciiLetterOrDigit).Take(Longest));
    }
}
