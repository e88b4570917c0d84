namespace Skirmora.UI;

/// <summary>Shows how many upgrade levels of the forge the player has, such as "12/40".</summary>
public sealed class GuiBuffSummary : Widget
{
    readonly Caption title = new("", 30) { Anchor = Spot.Left, Align = Spot.Left, Place = new(26, 1), Size = new(150, 44) };
    readonly Caption upgradeCount = new("", 40) { Anchor = Spot.Right, Align = Spot.Right, Place = new(-26, 1), Size = new(110, 52) };

    protected override Element Compose() => new Image("panel/night") { Size = new(320, 84), Children = { title.Says("Caption.Skill"), upgradeCount } };

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Show);
        Hear(ArmyUpgrade.OnArmyUpgradeValueChanged, Show);
        Show();
    }

    void Show()
    {
        if (UpgradeController.Instance?.GetUpgradeStats(withRenting: true) is var (owned, all))
            upgradeCount.Text = Phrase.Of($"{owned}/{all}");
    }
}
