namespace Skirmora.UI;

/// <summary>How much of the forge the player has: "12/40".</summary>
public sealed class GuiBuffSummary : Widget
{
    readonly Caption title = new("", 30) { Size = new(300, 40), Place = new(0, 24) };
    readonly Caption upgradeCount = new("", 46) { Size = new(300, 56), Place = new(0, -20) };

    protected override Element Compose() => new Image("panel/night") { Size = new(330, 120), Children = { title.Says("Caption.Skill"), upgradeCount } };

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Show);
        Show();
    }

    void Show()
    {
        if (UpgradeController.Instance?.GetUpgradeStats(withRenting: true) is var (owned, all))
            upgradeCount.Text = $"{owned}/{all}";
    }
}
