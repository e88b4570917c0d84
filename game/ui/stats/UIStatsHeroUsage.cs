namespace Skirmora.UI;

/// <summary>Lists the heroes by how long each has led the army in battle.</summary>
public sealed class UIStatsHeroUsage : Widget
{
    const float Foot = 60;

    readonly ScrollList content = new() { Stretch = Vector2.One, Size = new(0, -Foot), Place = new(0, Foot / 2), Columns = 2, Spacing = new(14, 12) };

    protected override Element Compose() => new("heroes' use")
    {
        Stretch = Vector2.One,
        Children =
        {
            content,
            new Label { Anchor = Spot.Bottom, Size = new(1300, Foot), FontSize = 32, Color = Tone.Ink }.Says("Stats.HeroUsage"),
        },
    };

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
