namespace Skirmora.UI.Shop;

/// <summary>A page of the shop. Each section starts a new row, even if some tiles are hidden.</summary>
public sealed class UIStoreMenu : Widget, IFrame
{
    /// <summary>The space left for the note that purchases cost no real money, and how far the note extends below the page.</summary>
    const float NoteHeight = 24, NoteDrop = 22;

    readonly Enums.IABCategory[][] displayIabCategories;
    readonly Func<IEnumerable<StoreTile>>? makeFirst;
    readonly ScrollList grid = new() { Anchor = Spot.Top, Stretch = Vector2.One, Columns = 4, Spacing = new(16, 12) };
    readonly Dictionary<Enums.IABCategory, int> starts = [];
    readonly List<(StoreTile[] Tiles, Element[] Blanks)> sections = [];

    /// <param name="makeFirst">Creates the tiles of an extra section at the top.</param>
    /// <param name="displayIabCategories">The categories of each section.</param>
    public UIStoreMenu(Func<IEnumerable<StoreTile>>? makeFirst, params Enums.IABCategory[][] displayIabCategories) =>
        (this.makeFirst, this.displayIabCategories) = (makeFirst, displayIabCategories);

    /// <summary>How many rows are stretched to fill the page; 0 if rows keep their height and scroll.</summary>
    public int Rows { get; init; }

    protected override Element Compose()
    {
        var page = new Element("store menu") { Stretch = Vector2.One, Children = { grid } };
        if (IABController.Instance is { IsStoreOpen: true })
        {
            grid.Size -= new Vector2(0, grid.Stretch.Y * NoteHeight);
            page.Children.Add(new Label { Anchor = Spot.Bottom, Place = new(0, -NoteDrop), Size = new(1300, 40), FontSize = 30, Color = Tone.Ink }.Says("Shop.TestStore"));
        }
        return page;
    }

    /// <summary>How many tiles are side by side.</summary>
    public int Columns { get => grid.Columns; init => grid.Columns = value; }

    protected override void Created()
    {
        if (makeFirst != null)
            AddSection(makeFirst());
        foreach (var categories in displayIabCategories)
        {
            foreach (var category in categories)
                starts[category] = grid.Content.Children.Count;
            AddSection(categories.SelectMany(ListItems).Select(MakeEntry));
        }
    }

    /// <summary>The items of a category in display order: heroes that aren't bought yet come first, and each potion is next to its pack.</summary>
    static IEnumerable<IABItem> ListItems(Enums.IABCategory category)
    {
        var items = IABController.Instance?.GetInAppProductListOfIabCategory(category) ?? [];
        return category == Enums.IABCategory.Heroes
            ? items.Where(HasOfferedHeroes).OrderBy(item => item.IsOwningContent())
            : items.GroupBy(item => item.Title).SelectMany(kind => kind);
    }

    static bool HasOfferedHeroes(IABItem item) =>
        item.Contents.HeroIds.TrueForAll(id => Player.Instance?.GetNationHeroByID(id) is { } hero && Nation.IsOffered(hero));

    static StoreTile MakeEntry(IABItem item)
    {
        var entry = item.IabCategory == Enums.IABCategory.Heroes ? new UIHeroEntry() : new UIStoreEntry();
        entry.InitProduct(item);
        return entry;
    }

    void AddSection(IEnumerable<StoreTile> tiles)
    {
        StoreTile[] all = [.. tiles];
        if (all is [])
            return;
        Element[] blanks = [.. Enumerable.Range(1, Columns - 1).Select(_ => new Element { Size = all[0].Size })];
        foreach (var tile in all)
            grid.Content.Children.Add(tile);
        foreach (var blank in blanks)
            grid.Content.Children.Add(blank);
        sections.Add((all, blanks));
    }

    /// <summary>Fills the last row of each section with blanks, and adjusts the size of the tiles.</summary>
    void FillRows()
    {
        foreach (var (tiles, blanks) in sections)
        {
            var shown = 0;
            StoreTile? last = null;
            foreach (var tile in tiles)
                if (tile.IsShown)
                    (last, shown) = (tile, shown + 1);
            var missing = (Columns - shown % Columns) % Columns;
            // In the extra section, the last tile is widened to fill a single gap.
            if (makeFirst != null && tiles == sections[0].Tiles)
                foreach (var tile in tiles)
                    tile.Element.Size = tile.Size + new Vector2(missing == 1 && tile == last ? tile.Size.X + grid.Spacing.X : 0, 0);
            if (Rows > 0)
                foreach (var tile in tiles)
                    tile.Height = Math.Min(330, (grid.Extent.Y + grid.Spacing.Y) / Rows - grid.Spacing.Y);
            for (var i = 0; i < blanks.Length; i++)
                blanks[i].IsActiveSelf = i < missing;
        }
    }

    void IFrame.Frame() => FillRows();

    /// <summary>Scrolls to a category.</summary>
    public void Show(Enums.IABCategory category)
    {
        FillRows();
        if (starts.TryGetValue(category, out var row))
            grid.Show(row);
    }
}
