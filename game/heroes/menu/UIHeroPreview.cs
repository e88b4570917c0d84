namespace Skirmora.UI;

/// <summary>The selected hero, as large as there is room for, with the button that puts him in the lead.</summary>
public sealed class UIHeroPreview : Widget
{
    const float FigureScale = 0.72f, SecondsOfBreath = 2.6f, SecondsOfUnlock = 0.6f;

    /// <summary>Where the hero and his name are placed above a button or a clock, and how much lower they are without one.</summary>
    const float Foot = 232, NameHeight = 146, Drop = 92;

    static readonly Vector2 ChainsPlace = new(0, 12);

    readonly Image shine = new("shine") { Place = new(0, 60), Size = new(900, 900), Alpha = 0.8f };
    readonly Image figure = new() { IsFigure = true, Size = Vector2.Zero };
    readonly Element breath = new() { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = new(0, Foot), Size = Vector2.Zero };
    readonly Image chains = new("chains") { Place = ChainsPlace, Size = new(220, 220) };
    readonly Caption heroNameText = new("", 48) { Anchor = Spot.Bottom, Place = new(0, NameHeight), Size = new(400, 54) };
    readonly Caption state = new("", 30) { Anchor = Spot.Bottom, Place = new(0, 114), Size = new(400, 36) };
    readonly UIHeroTimer clock = new() { Element = { Anchor = Spot.Bottom, Place = new(0, 14) } };
    readonly TextButton use = new("green") { Anchor = Spot.Bottom, Place = new(0, 12), Size = new(330, 100) };
    readonly PriceButton buy = new("Heroes.Recruit") { Element = { Anchor = Spot.Bottom, Place = new(0, 8), Size = new(330, 106) } };
    readonly RoundButton next = Arrow(Spot.Right, "mark/right"), previous = Arrow(Spot.Left, "mark/left");
    readonly RoundButton pack = new("yellow", "icon/stall") { Anchor = Spot.TopRight, Place = new(-8, -8), Size = new(88, 88) };
    Hero? shown;
    bool isChained;

    public UIHeroPreview()
    {
        use.Caption.Says("Heroes.Choose");
    }

    /// <summary>Called to put the player's own hero in the lead.</summary>
    public Action? OnUse { set => use.OnClick = value; }

    /// <summary>Called to buy the hero for gold.</summary>
    public Action? OnBuy { set => buy.OnBuy = value; }

    /// <summary>Called to see the hero's pack in the shop.</summary>
    public Action? OnUnlock { set => pack.OnClick = value; }

    public Action? OnNext { set => next.OnClick = value; }

    public Action? OnPrevious { set => previous.OnClick = value; }

    static RoundButton Arrow(Vector2 side, string sign) =>
        new("blue", sign) { Anchor = side, Place = new(side == Spot.Left ? 8 : -8, 10), Size = new(64, 64) };

    protected override Element Compose()
    {
        var stage = new Image("hero-stage") { Clips = true, Size = new(440, 540) };
        // The rays reach to the frame of the stage. In its round corners they are too faint to be seen.
        stage.Children.Add(new Element { Stretch = Vector2.One, Size = new(-10, -10), Clips = true, Children = { shine } });
        breath.Children.Add(figure);
        foreach (var part in (Element[])[breath, chains, heroNameText, state, clock, use, buy, previous, next, pack])
            stage.Children.Add(part);
        return stage;
    }

    protected override void Activated()
    {
        shine.TurnTo(360, 40).Eased(Ease.Linear).Repeat();
        breath.Tween(0, MathF.Tau, SecondsOfBreath, time => breath.LocalScale = new(1, 1, 1 + 0.014f * MathF.Sin(time))).Eased(Ease.Linear).Repeat();
    }

    protected override void Deactivated()
    {
        shine.StopTweens();
        breath.StopTweens();
    }

    /// <summary>Whether the player's own hero can be chosen here, because nothing beside it offers that.</summary>
    public bool OffersUse { get; set; }

    public void Show(Hero hero)
    {
        figure.Picture = Pictures.Find("champion/" + hero.Icon);
        shine.Color = GuiBackground.LightOf(hero);
        heroNameText.Text = Texts.Get(hero.NameKey).ToUpperInvariant();
        var (leads, isOwn) = (Leadership.Leads(hero), hero.Ownership == Ownership.Owning);
        (clock.IsShown, use.IsActiveSelf, buy.IsShown) = (leads, !leads && isOwn && OffersUse, !leads && !isOwn);
        var drop = leads || !isOwn || OffersUse ? 0 : Drop;
        (breath.Place, heroNameText.Place) = (new(0, Foot - drop), new(0, NameHeight - drop));
        state.Text = leads ? Texts.Get("Heroes.Leads") : isOwn ? "" : Texts.Get("Heroes.JoinsAt", hero.UnlockLevel);
        buy.SetPrice(RewardType.Gold, hero.Price);
        pack.IsActiveSelf = !hero.IapUnlocked && IABController.Instance is { IsStoreOpen: true };
        ShowChains(hero, !leads && !isOwn);
    }

    /// <summary>Chains hold a hero whom the player doesn't have, and fall as soon as he is free.</summary>
    void ShowChains(Hero hero, bool holds)
    {
        if (shown == hero && isChained && !holds)
            Unlock();
        else if (shown != hero || holds)
        {
            chains.StopTweens();
            (chains.Place, chains.Alpha, chains.IsActiveSelf) = (ChainsPlace, 1, holds);
        }
        (shown, isChained) = (hero, holds);
    }

    /// <summary>Makes the chains fall once more, in case the player couldn't see it.</summary>
    public void Free()
    {
        (chains.Place, chains.Alpha, chains.IsActiveSelf) = (ChainsPlace, 1, true);
        Unlock();
    }

    void Unlock()
    {
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeUnlocked);
        chains.MoveTo(ChainsPlace - new Vector2(0, 400), SecondsOfUnlock).Eased(Ease.InBack);
        chains.FadeTo(0, SecondsOfUnlock).Eased(Ease.InQuad).OnEnd(() => chains.IsActiveSelf = false);
    }

    /// <summary>A different hero arrives.</summary>
    public void Leap()
    {
        figure.StopTweens();
        figure.LocalScale = new(0.7f);
        figure.ScaleTo(FigureScale, 0.35f).Eased(Ease.OutBack);
    }
}
