namespace Skirmora.UI;

/// <summary>The list of the player's statistics. During a competition, the statistic that it is about comes first.</summary>
public sealed class GuiPlayerStatsList : Widget
{
    readonly ScrollList table = new() { Stretch = Vector2.One, Columns = 2, Spacing = new(14, 6) };

    protected override Element Compose() => table;

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, () => FillStatsTable(null));
        FillStatsTable(null);
    }

    /// <param name="statsToShow">The statistics to list; all if null.</param>
    public void FillStatsTable(IReadOnlyCollection<PlayerStatsType>? statsToShow)
    {
        Helpers.ClearSlot(table.Content);
        foreach (var line in StatLine.List(statsToShow))
            table.Content.Children.Add(new GuiPlayerStatsEntry(line));
    }
}
