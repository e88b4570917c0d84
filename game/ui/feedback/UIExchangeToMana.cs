namespace Skirmora.UI;

/// <summary>Exchanges gold or rubies for globes, one at a time.</summary>
public sealed class UIExchangeToMana : UIFeedbackPanelBase
{
    const int OneGlobe = 1;

    readonly Image manaFx = new(Signs.Large(Signs.Globes)) { Size = new(170, 170), Place = new(0, 20) };
    readonly Caption globes = new("", 62) { Anchor = Spot.Bottom, Place = new(0, -6), Size = new(230, 66) };
    readonly PriceButton gold = new("RewardType.Gold"), rubies = new("RewardType.Rubies");
    Question? window;
    int targetManaValue;

    protected override Element ComposeWindow()
    {
        gold.OnBuy = ActionExchangeGoldToMana;
        rubies.OnBuy = ActionExchangeRubiesToMana;
        window = new("Panel.ExchangeGlobes", new Element { Size = new(200, 210), Children = { manaFx, globes } });
        window.Offer((Button)gold.Element);
        window.Offer((Button)rubies.Element);
        window.AddClose(ActionClose);
        return window;
    }

    /// <param name="param">How many globes the player needs in total; 0 if there is no goal.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not Reward { RewardValue: var target })
            return false;
        targetManaValue = target;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, MakeRoom);
        Hear(SaveController.OnSaveGameLoaded, ShowGlobes);
        gold.SetPrice(RewardType.Gold, Balancing.Instance.GoldToGlobesExchangePrice);
        rubies.SetPrice(RewardType.Rubies, Balancing.Instance.RubiesToGlobesExchangePrice);
        ShowGlobes();
    }

    void ShowGlobes()
    {
        globes.Text = Phrase.Of($"{CurrencyGlobe.Globes}");
        window!.Text.Text = targetManaValue <= CurrencyGlobe.Globes
            ? Texts.Get("Panel.ExchangeGlobes.Text")
            : Texts.Get("Panel.ExchangeGlobes.Target", targetManaValue, CurrencyGlobe.Globes);
    }

    public void ActionExchangeGoldToMana() =>
        Exchange(CurrencyGold.RemoveGold(Balancing.Instance.GoldToGlobesExchangePrice, SinkType.ExchangeToGlobes));

    public void ActionExchangeRubiesToMana() =>
        Exchange(CurrencyRuby.RemoveRubies(Balancing.Instance.RubiesToGlobesExchangePrice, SinkType.ExchangeToGlobes));

    void Exchange(bool isPaid)
    {
        if (!isPaid)
            return;
        CurrencyGlobe.AddGlobes(OneGlobe);
        SaveController.Instance?.Save();
        ShowGlobes();
        manaFx.CompleteTweens();
        manaFx.PunchScale(0.3f, 0.4f, vibrato: 5);
    }
}
