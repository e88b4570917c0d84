namespace Skirmora.UI;

/// <summary>The list of the player's statistics. During a competition, the statistic that it is about comes first.</summary>
/// <param name="last">An element after the statistics, if there is one.</param>
public sealed class GuiPlayerStatsList(Element? last = null) : Widget
{
    readonly Parts table = new() { Spacing = new(14, 6), Align = Spot.Left };

    protected override Element Compose() => table;

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, () => FillStatsTable(null));
        FillStatsTable(null);
    }

    /// <param name="statsToShow">The statistics to list; all if null.</param>
    public void FillStatsTable(IReadOnlyCollection<PlayerStatsType>? statsToShow)
    {
        foreach (var old in table.Content.Children.OfType<GuiPlayerStatsEntry>().ToArray())
            old.Destroy();
        foreach (var line in StatLine.List(statsToShow))
            table.Content.Children.Add(new GuiPlayerStatsEntry(line));
        if (last == null)
            return;
        table.Content.Children.Add(last);
        last.SiblingIndex = int.MaxValue;
    }
}
