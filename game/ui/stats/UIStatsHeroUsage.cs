namespace Skirmora.UI;

/// <summary>Lists the heroes by how much of the time in battle each has led.</summary>
public sealed class UIStatsHeroUsage : Widget
{
    readonly ScrollList content = new() { Stretch = Vector2.One, Columns = 2, Spacing = new(14, 12) };

    protected override Element Compose() => content;

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show()
    {
        Helpers.ClearSlot(content.Content);
        foreach (var usage in PlayerStats.Instance?.GetHeroTimeUsageList() ?? [])
            content.Content.Children.Add(new UIHeroUsageEntry(usage));
    }
}
