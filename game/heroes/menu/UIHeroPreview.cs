namespace Skirmora.UI;

/// <summary>A large picture of the selected hero, with the buttons for buying him and for making him the leader.</summary>
public sealed class UIHeroPreview : Widget
{
    const float FigureScale = 0.72f, SecondsOfBreath = 2.6f, SecondsOfUnlock = 0.6f;

    /// <summary>The vertical positions of the hero and his name, and how far both move down if there is no button or clock below them.</summary>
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
    readonly RoundButton pack = new("yellow", "icon/stall") { Anchor = Spot.TopLeft, Place = new(8, -8), Size = new(88, 88) };
    Hero? shown;
    bool isChained;

    public UIHeroPreview()
    {
        use.Caption.Says("Heroes.Choose");
    }

    /// <summary>Called when the player makes one of their own heroes the leader.</summary>
    public Action? OnUse { set => use.OnClick = value; }

    /// <summary>Called when the player buys the hero for gold.</summary>
    public Action? OnBuy { set => buy.OnBuy = value; }

    /// <summary>Called when the player wants to see the hero's pack in the shop.</summary>
    public Action? OnUnlock { set => pack.OnClick = value; }

    public Action? OnNext { set => next.OnClick = value; }

    public Action? OnPrevious { set => previous.OnClick = value; }

    static RoundButton Arrow(Vector2 side, string sign) =>
        new("blue", sign) { Anchor = side, Place = new(side == Spot.Left ? 8 : -8, 10), Size = new(64, 64) };

    protected override Element Compose()
    {
        var stage = new Image("hero-stage") { Clips = true, Size = new(440, 540) };
        // Clip the rays to the stage's rectangle. They stick out at its round corners, but are too faint there to be visible.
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

    /// <summary>
    /// Whether to show a button for making the player's own hero the leader. It is hidden if the view next to the picture has such a button itself.
    /// </summary>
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

    /// <summary>Shows chains on a hero that the player doesn't have. They fall off when he becomes available.</summary>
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

    /// <summary>Replays the chains falling off, in case the player missed it.</summary>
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

    /// <summary>Animates the arrival of a newly selected hero.</summary>
    public void Leap()
    {
        figure.StopTweens();
        figure.LocalScale = new(0.7f);
        figure.ScaleTo(FigureScale, 0.35f).Eased(Ease.OutBack);
    }
}
