namespace Skirmora.UI;

/// <summary>
/// The most important statistics as icons and numbers on the main screen. Hidden until the first battle is over. During a competition about one of them,
/// that one takes up all the space, because its goal is shown, too.
/// </summary>
public sealed class UIStatsMainMenu : Widget
{
    const float Width = 152, Gap = 10, WholeWidth = 2 * Width + Gap;

    static readonly PlayerStatsType[] StatsToShow = [PlayerStatsType.EnemiesAnnihilated, PlayerStatsType.TotalDistance];

    readonly Grid table = new() { Spacing = new(Gap, 0), Align = Spot.Left, Size = new(WholeWidth, 46) };

    protected override Element Compose() => table;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Fill);
        Hear(CompetitionController.OnCompetitionBegun, Fill);
        Fill();
    }

    void Fill()
    {
        Helpers.ClearSlot(table);
        if (PlayerStats.Instance is not { BattleCount: > 0 })
            return;
        var lines = StatLine.List(StatsToShow).ToList();
        if (lines.Find(static line => line.IsCompetition) is { } competition)
            lines = [competition];
        foreach (var line in lines)
            table.Children.Add(new Image("panel/tip")
            {
                Size = new(line.IsCompetition ? WholeWidth : Width, 46),
                Children =
                {
                    new Image(line.Icon) { Anchor = Spot.Left, Place = new(8, 0), Size = new(40, 40) },
                    new Caption(line.Value, 28) { Stretch = Vector2.One, Size = new(-60, -8), Place = new(20, 0) },
                },
            });
    }
}
