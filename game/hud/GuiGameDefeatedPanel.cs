namespace Skirmora.UI;

/// <summary>Lets the player choose with how many legions a beaten army would go on, and tells the price.</summary>
public sealed class GuiGameDefeatedPanel : Widget
{
    static readonly (int Price, string Icon)[] Legions = [(200, "icon/coin"), (4, "icon/ruby"), (12, "icon/ruby")];

    readonly Button[] legionButtons = new Button[Legions.Length];
    readonly TextButton continueButton = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(360, 116) };
    readonly Image payCurrency = new() { Anchor = Spot.Left, Place = new(60, 5), Size = new(64, 64) };

    protected override Element Compose()
    {
        var choice = new Grid { Spacing = new(24, 0), Place = new(0, 34) };
        for (var i = 0; i < Legions.Length; i++)
            choice.Children.Add(legionButtons[i] = BuildLegionButton(i));
        continueButton.Children.Add(payCurrency);
        var window = new Panel { Size = new(960, 600), Children = { choice, continueButton } };
        window.Title.Says("Panel.Defeated");
        return window;
    }

    Button BuildLegionButton(int index) => new()
    {
        Size = new(220, 200),
        OnClick = () => Select(index),
        Children =
        {
            new Image("icon/viking-helmet") { Size = new(90, 90), Place = new(0, 30) },
            new Caption($"×{index + 1}", 50) { Place = new(0, -50) },
            new Image(Legions[index].Icon) { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(-36, -8), Size = new(40, 40) },
            new Caption(Legions[index].Price.ToString(), 36) { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(20, -6), Size = new(80, 44) },
        },
    };

    protected override void Activated() => Select(0);

    void Select(int index)
    {
        for (var i = 0; i < legionButtons.Length; i++)
            legionButtons[i].Picture = Pictures.Find(i == index ? "card/green" : "card/empty");
        continueButton.Caption.Text = Legions[index].Price.ToString();
        payCurrency.Picture = Pictures.Find(Legions[index].Icon);
    }
}
