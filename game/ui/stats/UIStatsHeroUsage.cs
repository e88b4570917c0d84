namespace Skirmora.UI;

/// <summary>Lists the heroes by how long each has led the army in battle.</summary>
public sealed class UIStatsHeroUsage : Widget
{
    readonly Parts content = new() { Spacing = new(14, 12) };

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
        content.Content.Children.Add(new Label(Texts.Get("Stats.HeroUsage")) { Size = new(690, 60), FontSize = 32, Color = Tone.Ink });
    }
}
