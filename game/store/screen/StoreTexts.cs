namespace Skirmora.UI.Shop;

/// <summary>The shop's texts about its items, in the player's language.</summary>
public static class StoreTexts
{
    /// <summary>The name of an item.</summary>
    public static string NameOf(IABItem item) => item switch
    {
        { IsPotion: true } => Texts.Get(item.Title),
        { IabCategory: Enums.IABCategory.Goldpack } => Texts.Get("RewardType.Gold"),
        { Contents.HeroIds: [var hero, ..] } => Texts.Get(Player.Instance?.GetNationHeroByID(hero)?.NameKey ?? item.BaseId),
        { Contents.Rubies: > 0 } => Texts.Get("RewardType.Rubies"),
        _ => Texts.Get(item.BaseId),
    };

    /// <summary>The amount or effect of an item.</summary>
    public static string ValueOf(IABItem item) => item switch
    {
        { IsPotion: true } => PotionOf(item) is { Usages: > 1 } pack ? Phrase.Of($"×{pack.Usages}") : "",
        { IabCategory: Enums.IABCategory.Goldpack } => Phrase.Of($"{item.Contents.Gold}"),
        { Contents.HeroIds: [var hero, ..] } => SkillCardController.Instance?.GetHeroSkillDataByHeroId(hero, stars: 1).Title ?? "",
        { Contents.Rubies: > 0 } => Phrase.Of($"{item.Contents.Rubies}"),
        { IabCategory: Enums.IABCategory.Pack } => Texts.Get($"{item.BaseId}.Value"),
        _ => item.Title,
    };

    /// <summary>The name and amount of an item in one line.</summary>
    public static string TitleOf(IABItem item) => item switch
    {
        { Contents.HeroIds.Count: > 0 } => NameOf(item),
        { IsPotion: true } => $"{NameOf(item)} {ValueOf(item)}".TrimEnd(),
        _ => $"{ValueOf(item)} {NameOf(item)}".TrimStart(),
    };

    public static string DescriptionOf(IABItem item) => item switch
    {
        { IsPotion: true } => PotionOf(item)?.BuffLoca(withUsageCount: false) ?? "",
        { Contents.HeroIds.Count: > 0 } => string.Join("\n", [Texts.Get("Shop.HeroPack", NameOf(item)), .. ExtrasOf(item)]),
        { Description: "" } => Texts.Get($"{item.BaseId}.PopUp"),
        _ => string.Join("\n", item.Contents.GetLocalizedContentList().SelectMany(lines => lines.Value)),
    };

    /// <summary>What a pack contains besides its hero or rubies.</summary>
    public static IEnumerable<string> ExtrasOf(IABItem item)
    {
        var main = item.Contents.HeroIds.Count > 0 ? "Heroes" : "Rubies";
        return item.Contents.GetLocalizedContentList().Where(lines => lines.Key != main).SelectMany(lines => lines.Value).Select(line => "+ " + line);
    }

    static Buff? PotionOf(IABItem item) => BuffController.Instance?.GetBuffByID(int.Parse(item.ProductID));
}
