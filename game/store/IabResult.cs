namespace Skirmora.Inapp_Billing;

/// <summary>The contents of a shop item, read from its description.</summary>
public sealed class IabResult
{
    public IabResult(string description) => ExtractContentFromDescription(description);

    public int Gold { get; private set; }
    public int Rubies { get; private set; }
    public int XP { get; private set; }

    /// <summary>The ids of the potions. The player gets one of each.</summary>
    public List<int> Potions { get; } = [];
    public List<int> HeroIds { get; } = [];

    /// <summary>The product ids of further items.</summary>
    public List<string> Packs { get; } = [];

    /// <summary>Reads contents such as "1500 Gold, 7 Potion, 101 Hero, skirmora.pack.constant25gold Pack".</summary>
    void ExtractContentFromDescription(string description)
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

    /// <summary>The words that stand before a type, such as "7" and "9" in "7 Potion, 9 Potion".</summary>
    public static List<string> ExtractItemInfoFromDescription(string description, string type)
    {
        var words = description.Split(' ', ',');
        return [.. words.Zip(words.Skip(1)).Where(pair => pair.Second == type).Select(pair => pair.First)];
    }

    /// <summary>The contents in the player's language, grouped by kind.</summary>
    public OrderedDictionary<string, List<string>> GetLocalizedContentList()
    {
        var lines = new OrderedDictionary<string, List<string>>();
        if (Rubies > 0)
            lines["Rubies"] = [Phrase.Of($"{Rubies} {Texts.Get("RewardType.Rubies")}")];
        if (Gold > 0)
            lines["Gold"] = [Phrase.Of($"{Gold} {Texts.Get("RewardType.Gold")}")];
        if (XP > 0)
            lines["XP"] = [Phrase.Of($"{XP} XP")];
        if (Potions.Select(id => BuffController.Instance?.GetBuffByID(id)).OfType<Buff>().ToArray() is { Length: > 0 } potions)
            lines["Buffs"] = [.. potions.Select(potion => Phrase.Of($"{potion.Usages}× {Texts.Get(potion.Title)}"))];
        if (HeroIds.Select(id => Player.Instance?.GetNationHeroByID(id)).OfType<Hero>().ToArray() is { Length: > 0 } heroes)
            lines["Heroes"] = [.. heroes.Select(hero => Texts.Get(hero.NameKey))];
        return lines;
    }
}
