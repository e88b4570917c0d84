namespace Skirmora.UI;

/// <summary>Lets the player choose with how many legions a beaten army would go on, and tells the price.</summary>
public sealed class GuiGameDefeatedPanel : Widget
{
    static readonly (int Price, string Icon)[] Legions = [(200, "icon/coin"), (4, "icon/ruby"), (12, "icon/ruby")];

    readonly Button[] legionButtons = new Button[Legions.Length];
    readonly TextButton continueButton = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(360, 116) };
    readonly Image payCurrency = new() { Anchor = Spot.Left, Place = new(84, 5), Size = new(64, 64) };

    protected override Element Compose()
    {
        var choice = new Grid { Spacing = new(24, 0), Place = new(0, 20) };
        for (var i = 0; i < Legions.Length; i++)
            choice.Children.Add(legionButtons[i] = BuildLegionButton(i));
        continueButton.Children.Add(payCurrency);
        continueButton.Caption.Place += new Vector2(36, 0);
        var window = new Panel { Size = new(1120, 640), Children = { choice, continueButton } };
        window.Title.Says("Panel.Defeated");
        return window;
    }

    Button BuildLegionButton(int index) => new()
    {
        Size = new(300, 340),
        OnClick = () => Select(index),
        Children =
        {
            Army(index + 1),
            new Caption($"×{index + 1}", 56) { Anchor = Spot.TopLeft, Place = new(16, -12), Size = new(90, 64) },
            new Image(Legions[index].Icon) { Anchor = Spot.Bottom, Place = new(-44, 18), Size = new(52, 52) },
            new Caption(Legions[index].Price.ToString(), 44) { Anchor = Spot.Bottom, Place = new(34, 18), Size = new(100, 52) },
        },
    };

    static Element Army(int legions)
    {
        var army = BigFigure.Army("blue", legions);
        (army.Place, army.LocalScale) = (new(0, 26), new(0.92f));
        return army;
    }

    protected override void Activated() => Select(0);

    void Select(int index)
    {
        for (var i = 0; i < legionButtons.Length; i++)
            legionButtons[i].Picture = Pictures.Find(i == index ? "card/green" : "card/empty");
        continueButton.Caption.Text = Legions[index].Price.ToString();
        payCurrency.Picture = Pictures.Find(Legions[index].Icon);
    }
}
