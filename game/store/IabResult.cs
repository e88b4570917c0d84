namespace Skirmora.Inapp_Billing;

/// <summary>What a shop item gives, as its description says.</summary>
public sealed class IabResult
{
    public string ProductId { get; init; } = "";
    public Enums.IABCategory IabCategory { get; init; }
    public int Gold { get; private set; }
    public int Rubies { get; private set; }
    public int XP { get; private set; }

    /// <summary>The ids of potions, one of each.</summary>
    public List<int> Potions { get; } = [];
    public List<int> HeroIds { get; } = [];

    /// <summary>The product ids of further items.</summary>
    public List<string> Packs { get; } = [];

    /// <summary>Reads contents such as "1500 Gold, 7 Potion, 101 Hero, skirmora.pack.constant25gold Pack".</summary>
    public void ExtractContentFromDescription(string description)
    {
        Gold = ReadAmount(description, "Gold");
        Rubies = ReadAmount(description, "Rubies");
        XP = ReadAmount(description, "XP");
        Potions.AddRange(ReadIds(description, "Potion"));
        HeroIds.AddRange(ReadIds(description, "Hero"));
        Packs.AddRange(ExtractItemInfoFromDescription(description, "Pack"));
    }

    static int ReadAmount(string description, string type) =>
        int.TryParse(ExtractItemInfoFromDescription(description, type).FirstOrDefault(), out var amount) ? amount : 0;

    static IEnumerable<int> ReadIds(string description, string type)
    {
        foreach (var word in ExtractItemInfoFromDescription(description, type))
            if (int.TryParse(word, out var id))
                yield return id;
    }

    /// <summary>The words before each occurrence of a type.</summary>
    public static List<string> ExtractItemInfoFromDescription(string description, string type)
    {
        var words = description.Split(' ', ',');
        return [.. words.Zip(words.Skip(1)).Where(pair => pair.Second == type).Select(pair => pair.First)];
    }
}
