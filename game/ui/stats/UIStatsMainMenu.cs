namespace Skirmora.UI;

/// <summary>The most important statistics as icons and numbers on the main screen. Hidden until the first battle is over.</summary>
public sealed class UIStatsMainMenu : Widget
{
    static readonly PlayerStatsType[] StatsToShow = [PlayerStatsType.EnemiesAnnihilated, PlayerStatsType.TotalDistance];

    readonly Grid table = new() { Spacing = new(10, 0), Align = Spot.Left, Size = new(314, 46) };

    protected override Element Compose() => table;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Fill);
        Fill();
    }

    void Fill()
    {
        Helpers.ClearSlot(table);
        if (PlayerStats.Instance is not { BattleCount: > 0 })
            return;
        foreach (var line in StatLine.List(StatsToShow))
            table.Children.Add(new Image("panel/tip")
            {
                Size = new(152, 46),
                Children =
                {
                    new Image(line.Icon) { Anchor = Spot.Left, Place = new(8, 0), Size = new(40, 40) },
                    new Caption(line.Value, 28) { Stretch = Vector2.One, Size = new(-60, -8), Place = new(20, 0) },
                },
            });
    }
}
