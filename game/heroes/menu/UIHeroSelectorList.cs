namespace Skirmora.UI;

/// <summary>The list of cards from which the player selects a hero.</summary>
public sealed class UIHeroSelectorList : Widget
{
    const float CardScale = 0.47f;

    readonly Grid heroCardsContent = new() { Columns = 2, Spacing = new(22, 20) };
    UIHeroSkillCard[] cards = [];

    protected override Element Compose() => heroCardsContent;

    public void Show(IEnumerable<Hero> heroes)
    {
        foreach (var old in heroCardsContent.Children)
            old.Destroy();
        cards = [.. heroes.Select(Add)];
    }

    UIHeroSkillCard Add(Hero hero)
    {
        var card = new UIHeroSkillCard { Scale = CardScale };
        heroCardsContent.Children.Add(card);
        card.InitSkillCard(hero);
        return card;
    }

    public void Mark(Hero chosen, int stars)
    {
        foreach (var card in cards)
            card.Mark(chosen, stars);
    }
}
