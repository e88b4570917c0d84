namespace Skirmora.UI.Shop;

/// <summary>The page of the shop with the heroes. Those that the player doesn't have yet come first.</summary>
sealed class UIHeroStore : Widget
{
    readonly Parts page = new() { Spacing = new(16, 12) };

    protected override Element Compose() => page;

    protected override void Created()
    {
        var items = IABController.Instance?.GetInAppProductListOfIabCategory(Enums.IABCategory.Heroes) ?? [];
        foreach (var item in items.Where(HasOfferedHeroes).OrderBy(static item => item.IsOwningContent()))
        {
            var entry = new UIHeroEntry();
            entry.InitProduct(item);
            page.Content.Children.Add(entry);
        }
        page.Content.Children.Add(new Label { Size = new(928, 36), FontSize = 30, Color = Tone.Ink }.Says("Shop.TestStore"));
    }

    static bool HasOfferedHeroes(IABItem item) =>
        item.Contents.HeroIds.TrueForAll(static id => Player.Instance?.GetNationHeroByID(id) is { } hero && Nation.IsOffered(hero));
}
