namespace Skirmora.UI;

/// <summary>The upgrades of one category as a tree, connected by beams. When the player gets an upgrade, the beams to the next ones light up.</summary>
sealed class SkillTree : Widget
{
    const float Width = 264, NodeSize = 128, RowHeight = 142, Top = 52;

    /// <summary>The column and row of each upgrade, in the order of the catalogue. Column 0 is the middle.</summary>
    static readonly Vector2[] Places = [new(-1, 0), new(1, 0), new(0, 1), new(-1, 2), new(1, 2), new(0, 3)];
    static readonly (int From, int To)[] Ways = [(0, 2), (1, 2), (2, 3), (2, 4), (3, 5), (4, 5)];

    static readonly Picture Idle = Pictures.Find("upgrade/beam/idle"), Lit = Pictures.Find("upgrade/beam/lit");

    readonly ArmyUpgradeCategory category;
    readonly Image[] beams;

    public SkillTree(ArmyUpgradeCategory category)
    {
        this.category = category;
        beams = [.. Ways.Select(way => Join(PlaceOf(way.From), PlaceOf(way.To)))];
        Selectors = [.. Places.Select((_, i) => new GuiUpgradeSelector { Element = { Anchor = Spot.Top, Pivot = Spot.Middle, Place = PlaceOf(i) } })];
    }

    public GuiUpgradeSelector[] Selectors { get; }

    static Vector2 PlaceOf(int node) => new(Places[node].X * 65, -Top - NodeSize / 2 - Places[node].Y * RowHeight);

    static Image Join(Vector2 from, Vector2 to) => new()
    {
        Anchor = Spot.Top,
        Pivot = Spot.Middle,
        Place = (from + to) / 2,
        Size = new(Vector2.Distance(from, to), 15),
        LocalAngle = -float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)),
    };

    protected override Element Compose()
    {
        var title = new Caption("", 34) { Anchor = Spot.Top, Place = new(0, 2), Size = new(Width - 20, 44) };
        var tree = new Element($"{category}") { Size = new(Width, 626), Children = { title.Says($"Forge.{category}") } };
        foreach (var beam in beams)
            tree.Children.Add(beam);
        foreach (var selector in Selectors)
            tree.Children.Add(selector);
        return tree;
    }

    protected override void Activated()
    {
        Hear(ArmyUpgrade.OnArmyUpgradeValueChanged, ShowWays);
        Hear(SaveController.OnSaveGameLoaded, Fill);
        Fill();
    }

    void Fill()
    {
        var upgrades = UpgradeController.Instance?.GetArmyUpgrades().Where(upgrade => upgrade.UpgradeCategory == category).ToArray() ?? [];
        for (var i = 0; i < Selectors.Length; i++)
            Selectors[i].Upgrade = upgrades.ElementAtOrDefault(i);
        ShowWays();
    }

    void ShowWays()
    {
        for (var i = 0; i < beams.Length; i++)
            beams[i].Picture = Selectors[Ways[i].From].Upgrade?.GetSubUpgradesCount() > 0 ? Lit : Idle;
    }
}
