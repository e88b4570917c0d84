using Reason = Skirmora.UpgradeSystem.UpgradeOffer.Reason;

namespace Skirmora.UI;

/// <summary>The details of the selected upgrade: what it does, what it costs, how long it takes and how long it lasts.</summary>
public sealed class GuiUpgradeDetails : Widget
{
    public const float Height = 624;

    const float Width = 560;

    /// <summary>
    /// Distances from the top of the panel: to the bottom of the chart, to the prices, and to the end of the texts if there are no prices.
    /// </summary>
    const float ChartFoot = 280, PriceTop = 408, Foot = 590;

    static readonly Color Gain = Color.Of(0x236327);

    readonly Caption textUpgradeName = new("", 46) { Anchor = Spot.TopLeft, Align = Spot.Left, Place = new(20, -12), Size = new(290, 56) };
    readonly Label textLevel = new() { Anchor = Spot.TopLeft, Align = Spot.Left, Place = new(20, -68), Size = new(280, 34), FontSize = 26, Color = Tone.Ink };
    readonly Label textUpgradeDescription = new()
    {
        Anchor = Spot.TopLeft,
        Align = Spot.TopLeft,
        Place = new(20, -106),
        Size = new(268, 150),
        FontSize = 27,
        Color = Tone.Ink,
        Wraps = true,
    };
    readonly Label textEffects = new()
    {
        Anchor = Spot.Top,
        Font = Font.Title,
        Color = Gain,
    };
    readonly Label textTerms = new()
    {
        Anchor = Spot.Top,
        Color = Tone.Ink,
        Wraps = true,
    };
    readonly UpgradePrice gold = new("Forge.Upgrade", 250), rubies = new("Forge.AtOnce", 180), keep = new("Forge.Keep", 280);

    /// <summary>The button for getting the level immediately by watching a video.</summary>
    readonly Element film = new() { Size = new(96, 184) };

    readonly Grid prices = new() { Anchor = Spot.Bottom, Align = Spot.Bottom, Spacing = new(10, 0) };
    readonly Smith smith = new() { Element = { Anchor = Spot.Bottom, LocalScale = new(0.42f) } };

    ArmyUpgrade? selectedUpgrade;

    protected override Element Compose()
    {
        gold.OnBuy = () => UpgradeController.Instance?.StartUpgrade(selectedUpgrade!.ID);
        rubies.OnBuy = keep.OnBuy = () => UpgradeController.Instance?.SkipUpgrade(selectedUpgrade!.ID);
        film.Children.Add(new FilmButton(() => Rental.Offer(selectedUpgrade!)) { Anchor = Spot.Bottom, Place = new(0, 10) });
        foreach (var price in (Element[])[gold, film, rubies, keep])
            prices.Children.Add(price);
        return new Image("panel/slot")
        {
            Size = new(Width, Height),
            Children =
            {
                textUpgradeName, textLevel, textUpgradeDescription, textEffects, textTerms, smith, prices,
                new UISkillPentagon { Element = { Anchor = Spot.TopRight, Place = new(-14, -12) } },
            },
        };
    }

    protected override void Activated()
    {
        Hear(GuiForgeMenu.OnSelectUpgrade, upgrade => InitUpgradeDetails((ArmyUpgrade)upgrade));
        Hear(UpgradeController.OnUpgradeStarted, Show);
        Hear(UpgradeController.OnUpgradeFinished, Show);
        Hear(UpgradeController.OnUpgrade, HandleOnUpgrade);
        Hear(Texts.OnLanguageChanged, Show);
    }

    void HandleOnUpgrade(int nation, int id, float progress, TimeSpan left)
    {
        if (selectedUpgrade?.ID == id)
            textTerms.Text = Texts.Get("Forge.UnderWay", Tell(left));
    }

    public void InitUpgradeDetails(ArmyUpgrade upgrade)
    {
        selectedUpgrade = upgrade;
        Show();
    }

    void Show()
    {
        if (selectedUpgrade is not { } upgrade || UpgradeController.Instance is not { } forge)
            return;
        var offer = forge.GetOffer(upgrade);
        textUpgradeName.Text = Texts.Get(upgrade.Title);
        textUpgradeDescription.Text = Texts.Get(upgrade.Description);
        var levels = upgrade.GetSubUpgradeList().ToList();
        var isComplete = offer.Why is Reason.Rented or Reason.Owned;
        textLevel.Text = Texts.Get("Forge.Level", isComplete ? levels.Count : levels.IndexOf(upgrade.GetCurrentSubUpgrade()) + 1, levels.Count);
        textEffects.Text = UpgradeTexts.Effects(isComplete ? levels : [upgrade.GetCurrentSubUpgrade()]);
        textTerms.Text = TellTerms(forge, upgrade, offer);
        ShowSmith(offer.Why);
        gold.Show(RewardType.Gold, offer.Gold,
            Texts.Get(upgrade.IsNextForOneBattle ? "Forge.ForOneBattle" : "Forge.ReadyIn", Tell(TimeSpan.FromSeconds(upgrade.GetUpgradeDuration()))));
        film.IsActiveSelf = offer.GoldWithFilm != null && !TutorialController.IsInTutorial;
        var isRented = offer.Why == Reason.Rented;
        rubies.Show(RewardType.Rubies, isRented ? null : offer.Rubies, Texts.Get("Forge.ForGood"));
        keep.Show(RewardType.Rubies, isRented ? offer.Rubies : null, Texts.Get("Forge.ForGood"));
        PlaceTexts(hasPrices: smith.IsShown || offer.Gold != null || offer.Rubies != null);
    }

    /// <summary>Fits the texts into the space above the prices or the smith.</summary>
    void PlaceTexts(bool hasPrices)
    {
        var hasTerms = textTerms.Text != "";
        var lines = textEffects.Text.Count(letter => letter == '\n') + 1;
        (textEffects.FontSize, textTerms.FontSize) = (hasTerms && hasPrices ? 38 : 46, hasPrices ? 27 : 32);
        var room = (hasPrices ? PriceTop : Foot) - ChartFoot;
        var effects = Math.Min(lines * textEffects.FontSize * 1.25f, hasTerms ? 0.6f * room : room);
        var terms = hasTerms ? Math.Min(room - effects, 3.6f * textTerms.FontSize) : 0;
        var top = ChartFoot + (room - effects - terms) / 2;
        (textEffects.Place, textEffects.Size) = (new(0, -top), new(Width - 40, effects));
        (textTerms.Place, textTerms.Size) = (new(0, -top - effects), new(Width - 40, terms));
    }

    /// <summary>Shows the smith if he is working, and moves the prices aside for him.</summary>
    void ShowSmith(Reason why)
    {
        smith.IsShown = why is Reason.UnderWay or Reason.SmithIsBusy;
        smith.Element.Place = new(-150, 24);
        prices.Place = new(smith.IsShown ? 120 : 0, 16);
    }

    static string TellTerms(UpgradeController forge, ArmyUpgrade upgrade, UpgradeOffer offer) => offer.Why switch
    {
        Reason.Locked => Texts.Get("Forge.Locked", upgrade.UnlockLevel),
        Reason.NeedsAnother => Texts.Get("Forge.Needs", UpgradeTexts.Needs(forge, upgrade)),
        Reason.SmithIsBusy => Texts.Get("Forge.Busy", Texts.Get(forge.CurrentUpgrade!.Title)),
        Reason.UnderWay => Texts.Get("Forge.UnderWay", Tell(forge.GetTimeLeft())),
        Reason.Rented => Texts.Get("Forge.Rented"),
        Reason.Owned => Texts.Get("Forge.Owned"),
        _ => upgrade.IsNextForOneBattle && upgrade.GetSubUpgradeCount() > 1 ? Texts.Get("Forge.LastLevel") : "",
    };

    static string Tell(TimeSpan time) => Helpers.GetRichTextTimerFromTimeSpan(time, textSizeUnits: 24);
}
