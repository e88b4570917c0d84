namespace Skirmora.UI.Feedback;

/// <summary>Lets the player buy the rented upgrades that expired with the last battle.</summary>
public sealed class UIForgeOfferRentedSkills : UIFeedbackPanelBase
{
    readonly Grid upgrades = new() { Spacing = new(6, 6) };
    readonly PriceButton buy = new("Forge.Keep");
    readonly Label fullPrice = new() { Place = new(110, -104), Size = new(600, 36), FontSize = 30, Color = Tone.Ink };

    protected override Element ComposeWindow()
    {
        buy.OnBuy = ActionBuySkills;
        var window = new Question("Panel.KeepRentals", new Element { Size = new(290, 260), Children = { upgrades } });
        window.Text.Says("Panel.KeepRentals.Text");
        (window.Text.Place, window.Text.Size) = (new(110, 44), new(600, 200));
        window.Children.Add(fullPrice);
        window.Offer((Button)buy.Element);
        window.AddClose(ActionClose);
        return window;
    }

    /// <summary>Only opens if any rented upgrades have expired.</summary>
    public override bool InitScreen(object? param, object? param2) => UpgradeController.Instance is { PriceOfRentals: > 0 };

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, MakeRoom);
        var forge = UpgradeController.Instance!;
        buy.SetPrice(RewardType.Rubies, forge.PriceOfRentals);
        fullPrice.Text = Texts.Get("Panel.KeepRentals.Price", forge.FullPriceOfRentals);
        foreach (var old in upgrades.Children)
            old.Destroy();
        const float room = 216, coin = 138;
        upgrades.Columns = (int)MathF.Ceiling(MathF.Sqrt(forge.RentedUpgradesLastRound.Count));
        upgrades.LocalScale = new(room / coin / Math.Max(2, upgrades.Columns));
        foreach (var rental in forge.RentedUpgradesLastRound)
            upgrades.Children.Add(new Image
            {
                Picture = UpgradeTexts.CoinOf(rental.Upgrade.UpgradeCategory),
                Size = new(132, 132),
                Children = { new Image { Picture = rental.Upgrade.Picture, Size = new(64, 64), Place = new(0, 4) } },
            });
    }

    void ActionBuySkills()
    {
        if (UpgradeController.Instance?.UnlockRentedUpgrades() == true)
            base.ActionClose();
    }

    /// <summary>Declines the offer for good. If the window only closes so that the player can buy rubies, the offer remains.</summary>
    public override void ActionClose()
    {
        UpgradeController.Instance?.DeclineRentals();
        base.ActionClose();
    }
}
