namespace Skirmora;

/// <summary>The rule for players' names: up to 12 characters, all of them digits or capital letters without accents.</summary>
public static class NameRule
{
    public const int Longest = 12;

    /// <summary>Letters without their accents. The runtime can't remove accents, because the game is shipped without culture data.</summary>
    static readonly Dictionary<char, string> Plain = new()
    {
        ['Æ'] = "AE",
        ['Œ'] = "OE",
        ['Þ'] = "TH",
        ['ß'] = "SS",
        ['ẞ'] = "SS",
    };

    static NameRule()
    {
        foreach (var letters in (ReadOnlySpan<string>)
            [
                "AÀÁÂÃÄÅĀĂĄƏǍǞǠǺȀȂȦḀẠẢẤẦẨẪẬẮẰẲẴẶ", "BḂḄḆ", "CÇĆĈĊČḈ", "DÐĎĐḊḌḎḐḒ", "EÈÉÊËĒĔĖĘĚȄȆȨḔḖḘḚḜẸẺẼẾỀỂỄỆ", "FḞ", "GĜĞĠĢǦǴḠ",
                "HĤĦȞḢḤḦḨḪ", "IÌÍÎÏĨĪĬĮİıǏȈȊḬḮỈỊ", "JĴ", "KĶǨḰḲḴ", "LĹĻĽŁḶḸḺḼ", "MḾṀṂ", "NÑŃŅŇŊǸṄṆṈṊ",
                "OÒÓÔÕÖØŌŎŐƠǑǪǬȌȎȪȬȮȰṌṎṐṒỌỎỐỒỔỖỘỚỜỞỠỢ", "PṔṖ", "RŔŖŘȐȒṘṚṜṞ", "SŚŜŞŠȘṠṢṤṦṨ", "TŢŤŦȚṪṬṮṰ", "UÙÚÛÜŨŪŬŮŰŲƯǓǕǗǙǛȔȖṲṴṶṸṺỤỦỨỪỬỮỰ",
                "VṼṾ", "WŴẀẂẄẆẈ", "XẊẌ", "YÝŶŸȲẎỲỴỶỸ", "ZŹŻŽẐẒẔ",
            ])
            foreach (var letter in letters[1..])
                Plain.Add(letter, letters[..1]);
    }

    /// <summary>Makes a valid name out of a typed text; empty if none of its characters can be used.</summary>
    public static string Clean(string typed) => string.Concat(WithoutAccents(typed).Where(char.IsAsciiLetterOrDigit).Take(Longest));

    /// <summary>The text in capital letters without accents, the way names are written.</summary>
    public static string WithoutAccents(string typed) =>
        string.Concat(typed.ToUpperInvariant().Select(letter => Plain.GetValueOrDefault(letter) ?? letter.ToString()));
}
