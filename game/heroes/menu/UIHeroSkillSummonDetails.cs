namespace Skirmora.UI;

/// <summary>What the selected hero does in battle with one, two or three stars, and the price for making him the leader.</summary>
public sealed class UIHeroSkillSummonDetails : Widget, IFrame
{
    readonly Image sign = new() { Size = new(74, 74) };
    readonly InkCaption heroSkillName = new("", 38) { Anchor = Spot.TopLeft, Place = new(142, 2), Size = new(540, 46), Align = Spot.Left };
    readonly Label heroSkillDescription = new()
    {
        Anchor = Spot.TopLeft,
        Place = new(142, -46),
        Size = new(545, 108),
        Align = Spot.TopLeft,
        FontSize = 29,
        Color = Tone.Ink,
        Wraps = true,
    };
    readonly StarButton[] stars;
    readonly PriceButton heroSkillSummonButton = new("Heroes.Summon") { Element = { Anchor = Spot.BottomRight, Size = new(330, 112) } };
    readonly TextButton free = new("green") { Anchor = Spot.BottomRight, Size = new(330, 104) };

    /// <summary>
    /// The button that starts the next battle, shown if the hero already leads with the selected stars. It replaces the one that has made him the leader, and
    /// many players press both without a pause.
    /// </summary>
    readonly BattleButton heroSkillStillSummonedButton = new() { Anchor = Spot.BottomRight, Size = new(330, 104), Cost = Cost.Nothing };
    readonly Label stay = new()
    {
        Anchor = Spot.BottomLeft,
        Place = new(6, 0),
        Size = new(330, 104),
        Align = Spot.Left,
        FontSize = 30,
        Color = Tone.Ink,
        Wraps = true,
    };
    Hero? currentHero;
    bool isBought;

    public UIHeroSkillSummonDetails()
    {
        stars = [.. Enumerable.Range(1, SpritePool.MostStars).Select(count => new StarButton(count) { HasOwnSound = true, OnClick = () => ActionShowStarSkill(count) })];
        free.Caption.Says("Heroes.Choose");
        free.OnClick = ActionSummonSkill;
        heroSkillSummonButton.OnBuy = ActionSummonSkill;
    }

    /// <summary>The number of stars that the player has selected.</summary>
    public int CurrentStars { get; private set; } = 1;

    /// <summary>Raised with the hero and the number of stars when the player selects them.</summary>
    public static Signal<int, int> OnHeroSkillStarSelected { get; } = new();

    /// <summary>Raised with the id of the hero who has become the leader.</summary>
    public static Signal<int> OnHeroSummoned { get; } = new();

    /// <summary>The button that makes the hero the leader with the selected stars.</summary>
    public Element SummonButton => free.IsActiveSelf ? free : heroSkillSummonButton.Element;

    /// <summary>The button that selects this many stars.</summary>
    public Element GetStarButton(int count) => stars[count - 1];

    protected override Element Compose()
    {
        var choice = new Grid { Anchor = Spot.Bottom, Place = new(0, 126), Size = new(690, 116), Spacing = new(15, 0) };
        foreach (var button in stars)
            choice.Children.Add(button);
        return new("summoning")
        {
            Stretch = Vector2.One,
            Children =
            {
                new Image("skill-tile/premium") { Anchor = Spot.TopLeft, Size = new(124, 124), Children = { sign } },
                heroSkillName, heroSkillDescription, choice, stay, heroSkillSummonButton, free, heroSkillStillSummonedButton,
            },
        };
    }

    /// <summary>While the tutorial explains the stars, the hero can't be summoned yet.</summary>
    void IFrame.Frame() => free.IsUsable = heroSkillSummonButton.IsUsable = Input.Answers?.Invoke(free) != false;

    void ActionShowStarSkill(int count)
    {
        CurrentStars = count;
        Show();
        if (currentHero != null)
            OnHeroSkillStarSelected.Raise(currentHero.Id, count);
    }

    void ActionSummonSkill()
    {
        if (currentHero is { } hero && CurrentStars is var chosen)
            UIReplaceHero.AskFor(hero, chosen, () => Summon(hero, chosen));
    }

    static void Summon(Hero hero, int stars)
    {
        if (!Leadership.Summon(hero, stars))
            return;
        OnHeroSummoned.Raise(hero.Id);
        // For example, "Bjoern*2" with two stars.
        var name = $"{(Hero.HeroIds)hero.Id}".Split('_')[^1] + $"*{stars}";
        AnalyticsController.Instance?.LogEvent("SummonedHero", ("Hero", name), ("Purchased", $"{hero.IapUnlocked}"));
        AnalyticsController.Instance?.SetUserProperty("CurrentSummonedHero", name);
    }

    /// <summary>
    /// Shows a hero with his current stars if he leads, with all stars if he was bought for money, and otherwise with the last selected number.
    /// </summary>
    public void Show(Hero hero)
    {
        if (currentHero != hero && Leadership.GetStars(hero) is > 0 and var own)
            CurrentStars = own;
        else if (hero.IapUnlocked && (currentHero != hero || !isBought))
            CurrentStars = Leadership.GetFreeStars(hero);
        (currentHero, isBought) = (hero, hero.IapUnlocked);
        Show();
    }

    void Show()
    {
        if (currentHero is not { } hero || Leadership.GetCard(hero, CurrentStars) is not { } card)
            return;
        sign.Picture = SpritePool.Instance.GetActiveSkillSprite(card.SkillType);
        heroSkillName.Text = card.Title;
        heroSkillDescription.Text = $"{Describe(card)} {Texts.Get("Heroes.Again", card.CoolDown)}";
        foreach (var button in stars)
            button.Show(Leadership.GetPrice(hero, button.Stars), button.Stars == CurrentStars);

        var price = Leadership.GetPrice(hero, CurrentStars);
        var leads = Leadership.GetStars(hero) == CurrentStars;
        heroSkillStillSummonedButton.IsActiveSelf = leads;
        (free.IsActiveSelf, heroSkillSummonButton.IsShown) = (!leads && price == 0, !leads && price > 0);
        heroSkillSummonButton.SetPrice(RewardType.Globes, price);
        stay.IsActiveSelf = !leads;
        var time = TimeSpan.FromMinutes(Balancing.Instance.HeroTimerDurationInMinutes);
        stay.Text = Texts.Get("Heroes.Stay", Helpers.GetRichTextTimerFromTimeSpan(time, textSizeUnits: 30));
    }

    static string Describe(ActiveSkillData card)
    {
        var strong = card.Stars > 1 && card.Kind.DoesMoreWithStars ? ".Strong" : "";
        return Texts.Get($"HeroCard.{card.SkillType}{strong}", Helpers.WriteSeconds(card.Duration), card.Damage);
    }

    /// <summary>A button for one to three stars, with their price.</summary>
    sealed class StarButton : Button
    {
        readonly Grid price = new() { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = new(0, 34), Spacing = new(6, 0) };
        readonly Image currency = new(Signs.Globes) { Size = new(40, 40) };
        readonly Caption amount = new("", 34) { Size = new(30, 40) };

        public StarButton(int count) : base("button/grey")
        {
            (Stars, Size) = (count, new(220, 116));
            var row = new Grid { Place = new(0, 24), Spacing = new(-4, 0) };
            for (var i = 0; i < count; i++)
                row.Children.Add(new Image("star/full") { Size = new(54, 54) });
            price.Children.Add(currency);
            price.Children.Add(amount);
            Children.Add(row);
            Children.Add(price);
        }

        public int Stars { get; }

        public void Show(int globes, bool isChosen)
        {
            Wear(isChosen ? "button/blue" : "button/grey");
            currency.IsActiveSelf = globes > 0;
            amount.Text = globes > 0 ? Phrase.Of($"{globes}") : Texts.Get("Heroes.Free");
            amount.Size = new(globes > 0 ? 30 : 180, 40);
        }
    }
}
