namespace Skirmora.UI;

/// <summary>Tells how much is missing for what the player wanted, and how to get it.</summary>
public sealed class UINotEnoughCurrency : UIFeedbackPanelBase
{
    readonly Image icon = new() { Size = new(170, 170), Place = new(0, 20) };
    readonly Caption amount = new("", 62) { Anchor = Spot.Bottom, Place = new(0, -6), Size = new(230, 66) };
    Question? window;
    Button? exchange;
    Reward missing = new();

    protected override Element ComposeWindow()
    {
        window = new("Panel.NotEnough", new Element { Size = new(200, 210), Children = { icon, amount } });
        window.Offer("green", "Button.Ok", ActionClose);
        exchange = window.Offer("blue", "Button.Exchange", ActionExchange);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not Reward { RewardType: RewardType.Gold or RewardType.Rubies or RewardType.Globes } reward)
            return false;
        missing = reward;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        icon.Picture = SpritePool.Instance.GetCurrencySprite(missing.RewardType);
        amount.Text = missing.RewardValue.ToString();
        window!.Text.Text = Texts.Get($"Panel.NotEnough.{missing.RewardType}", missing.RewardValue);
        exchange!.IsActiveSelf = missing.RewardType == RewardType.Globes;
    }

    void ActionExchange()
    {
        ActionClose();
        var wanted = CurrencyGlobe.Globes + missing.RewardValue;
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, wanted));
    }
}
