namespace Skirmora.UI;

/// <summary>Lets the player choose how many legions to respawn with, and shows the price.</summary>
public sealed class GuiGameDefeatedPanel : Widget
{
    static readonly Reward[] Legions = [new(RewardType.Gold, 200), new(RewardType.Rubies, 4), new(RewardType.Rubies, 12)];

    readonly Button[] legionButtons = new Button[Legions.Length];
    readonly PriceButton continueButton = new("Button.Respawn") { Element = { Anchor = Spot.Bottom, Place = new(190, Panel.Foot), Size = new(360, 124) } };
    readonly TextButton leaveButton = new("red") { Anchor = Spot.Bottom, Place = new(-190, Panel.Foot), Size = new(360, 124) };

    protected override Element Compose()
    {
        var choice = new Grid { Spacing = new(24, 0), Place = new(0, 20) };
        for (var i = 0; i < Legions.Length; i++)
            choice.Children.Add(legionButtons[i] = BuildLegionButton(i));
        leaveButton.Caption.Says("Button.Leave");
        var window = new Panel { Size = new(1120, 640), Children = { choice, leaveButton, continueButton } };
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
            new Image { Picture = SpritePool.Instance.GetCurrencySprite(Legions[index].RewardType), Anchor = Spot.Bottom, Place = new(-44, 18), Size = new(52, 52) },
            new Caption(Phrase.Of($"{Legions[index].RewardValue}"), 44) { Anchor = Spot.Bottom, Place = new(34, 18), Size = new(100, 52) },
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
        continueButton.SetPrice(Legions[index].RewardType, Legions[index].RewardValue);
    }
}
