namespace Skirmora;

/// <summary>What players may call themselves: up to 12 capital letters without accents, and digits.</summary>
public static class NameRule
{
    public const int Longest = 12;

    /// <summary>A table, because the runtime takes off no accents for a game that comes without the data of cultures.</summary>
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

    /// <summary>The name that comes out of what somebody typed; empty when nothing of it can be used.</summary>
    public static string Clean(string typed) => string.Concat(WithoutAccents(typed).Where(char.IsAsciiLetterOrDigit).Take(Longest));

    /// <summary>The same text in capital letters, as names are written.</summary>
    public static string WithoutAccents(string typed) =>
        string.Concat(typed.ToUpperInvariant().Select(letter => Plain.GetValueOrDefault(letter) ?? letter.ToString()));
}
