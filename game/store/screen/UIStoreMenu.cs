namespace Skirmora.UI.Shop;

/// <summary>The page of the shop with everything but heroes. Each section starts a new row, even if some tiles are hidden.</summary>
public sealed class UIStoreMenu : Widget, IFrame
{
    /// <summary>The space left for the note that purchases cost no real money, and how far the note extends below the page.</summary>
    const float NoteHeight = 24, NoteDrop = 22;

    /// <summary>How many tiles are side by side in a wide window. In an upright one, there are half as many, and they are twice as large.</summary>
    const int MostColumns = 4;

    readonly Enums.IABCategory[][] displayIabCategories;
    readonly Func<IEnumerable<StoreTile>> makeFirst;
    readonly Element page = new("store menu") { Stretch = Vector2.One };
    readonly ScrollList grid = new() { Anchor = Spot.Top, Stretch = Vector2.One, Columns = MostColumns, Spacing = new(16, 12) };
    readonly Label note = new() { Anchor = Spot.Bottom, Stretch = new(1, 0), Size = new(0, 40), FontSize = 30, Color = Tone.Ink };
    readonly Dictionary<Enums.IABCategory, int> starts = [];
    readonly List<(StoreTile[] Tiles, Element[] Blanks)> sections = [];

    /// <param name="makeFirst">Creates the tiles of an extra section at the top.</param>
    /// <param name="displayIabCategories">The categories of each section.</param>
    public UIStoreMenu(Func<IEnumerable<StoreTile>> makeFirst, params Enums.IABCategory[][] displayIabCategories) =>
        (this.makeFirst, this.displayIabCategories) = (makeFirst, displayIabCategories);

    protected override Element Compose()
    {
        page.Children.Add(grid);
        if (IABController.Instance is { IsStoreOpen: true })
        {
            grid.Size -= new Vector2(0, grid.Stretch.Y * NoteHeight);
            page.Children.Add(note.Says("Shop.TestStore"));
        }
        return page;
    }

    protected override void Created()
    {
        AddSection(makeFirst());
        foreach (var categories in displayIabCategories)
        {
            foreach (var category in categories)
                starts[category] = grid.Content.Children.Count;
            AddSection(categories.SelectMany(ListItems).Select(MakeEntry));
        }
    }

    /// <summary>The items of a category, with each potion next to its pack.</summary>
    static IEnumerable<IABItem> ListItems(Enums.IABCategory category) =>
        (IABController.Instance?.GetInAppProductListOfIabCategory(category) ?? []).GroupBy(item => item.Title).SelectMany(kind => kind);

    static UIStoreEntry MakeEntry(IABItem item)
    {
        var entry = new UIStoreEntry();
        entry.InitProduct(item);
        return entry;
    }

    void AddSection(IEnumerable<StoreTile> tiles)
    {
        StoreTile[] all = [.. tiles];
        if (all is [])
            return;
        Element[] blanks = [.. Enumerable.Range(1, MostColumns - 1).Select(_ => new Element { Size = all[0].Size })];
        foreach (var tile in all)
            grid.Content.Children.Add(tile);
        foreach (var blank in blanks)
            grid.Content.Children.Add(blank);
        sections.Add((all, blanks));
    }

    /// <summary>Makes the tiles as large as the window allows.</summary>
    void FitColumns()
    {
        var scale = Parts.IsTall(page.Extent.Y * page.LocalScale.Y) ? 2 : 1;
        (page.LocalScale, page.Stretch) = (new(scale), Vector2.One / scale);
        grid.Columns = MostColumns / scale;
        note.Place = new(0, -NoteDrop / scale);
    }

    /// <summary>Fills the last row of each section with blanks, and adjusts the size of the tiles.</summary>
    void FillRows()
    {
        FitColumns();
        foreach (var (tiles, blanks) in sections)
        {
            var shown = 0;
            StoreTile? last = null;
            foreach (var tile in tiles)
                if (tile.IsShown)
                    (last, shown) = (tile, shown + 1);
            var missing = (grid.Columns - shown % grid.Columns) % grid.Columns;
            // In the extra section, the last tile is widened to fill a single gap.
            if (tiles == sections[0].Tiles)
                foreach (var tile in tiles)
                    tile.Element.Size = tile.Size + new Vector2(missing == 1 && tile == last ? tile.Size.X + grid.Spacing.X : 0, 0);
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
