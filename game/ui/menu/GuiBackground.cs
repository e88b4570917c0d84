namespace Skirmora.UI;

/// <summary>The player's hero among the soldiers, in front of the island. Light shines behind the hero while no window is open.</summary>
public sealed class GuiBackground : Widget
{
    const float SecondsBeforeFirstFx = 0.5f, SecondsOfBreath = 2.6f;

    /// <summary>The colour of each hero's light.</summary>
    static readonly Dictionary<Hero.HeroIds, Color> HeroBackgroundFx = new()
    {
        [Hero.HeroIds.Vikings_Nurgrim] = Color.Of(0xFFB45A),
        [Hero.HeroIds.Vikings_Mjolnar] = Color.Of(0x9CDCFF),
        [Hero.HeroIds.Vikings_Bjoern] = Color.Of(0xB6F07A),
        [Hero.HeroIds.Vikings_Voodoo] = Color.Of(0xC8A0FF),
        [Hero.HeroIds.Vikings_Teleporter] = Color.Of(0x7CF0EA),
        [Hero.HeroIds.Vikings_TerrorGoat] = Color.Of(0xFF8A80),
    };

    /// <summary>The soldiers' positions on the right of the hero, from the outermost to the innermost. Those on the left mirror them.</summary>
    static readonly Vector2[] Places = [new(330, 46), new(195, 8)];

    readonly BigFigure imageHero = new();
    readonly BigFigure[] soldiers;
    readonly Image fx = new("shine") { Place = new(0, 150), Size = new(760, 760), LocalScale = Vector3.Zero };

    /// <summary>Whether the main screen has already opened once.</summary>
    bool intoScreenFinished;

    public GuiBackground() => soldiers =
    [
        .. Places.SelectMany(place => (BigFigure[])
            [new() { Place = place * new Vector2(-1, 1) }, new(isMirrored: true) { Place = place }]),
    ];

    public static Color LightOf(Hero hero) => HeroBackgroundFx.GetValueOrDefault((Hero.HeroIds)hero.Id, Color.White);

    static Hero? CurrentHero => TutorialController.IsInTutorial ? null : Player.Instance?.CurrentNation?.GetCurrentHero();

    protected override Element Compose()
    {
        var army = new Element("army") { Children = { fx } };
        foreach (var soldier in soldiers)
            army.Children.Add(soldier);
        army.Children.Add(imageHero);
        return army;
    }

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, SetBackgroundArmy);
        Hear(Nation.OnCurrentHeroChanged, HandleOnCurrentHeroChanged);
        Hear(LogoAnimationCanvas.OnLogoAnimationInIdle, HandleShowHeroBackgroundFx);
        Hear(UIFeedbackController.OnFeedbackScreenClosed, HandleShowHeroBackgroundFx);
        Hear(UIFeedbackController.OnFeedbackScreenOpened, HandleOnFeedbackScreenOpened);
        SetBackgroundArmy();
        Object.Tween(0, MathF.Tau, SecondsOfBreath, Breathe).Eased(Ease.Linear).Repeat();
        HandleShowHeroBackgroundFx();
    }

    protected override void Deactivated()
    {
        CancelAll();
        Object.StopTweens();
        HideFx();
    }

    void HandleOnCurrentHeroChanged(Hero? hero)
    {
        SetBackgroundArmy();
        ShowFx();
    }

    /// <summary>Hides the light. The signal is also raised if a window couldn't open, and then the light stays.</summary>
    void HandleOnFeedbackScreenOpened()
    {
        if (UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true })
            HideFx();
    }

    void SetBackgroundArmy()
    {
        foreach (var soldier in soldiers)
            soldier.ShowSoldier(PlayerColors.OwnColorId);
        if (CurrentHero is { } hero)
            imageHero.ShowHero(hero.Icon);
        else
            imageHero.ShowSoldier(PlayerColors.OwnColorId, "happy");
    }

    /// <summary>Makes the hero and the soldiers breathe, each at a different time.</summary>
    void Breathe(float time)
    {
        imageHero.LocalScale = Breath(time);
        for (var i = 0; i < soldiers.Length; i++)
            soldiers[i].LocalScale = Breath(time + 1 + i * 1.7f);
    }

    static Vector3 Breath(float time) => new(1, 1, 1 + 0.012f * MathF.Sin(time));

    void HandleShowHeroBackgroundFx()
    {
        if (intoScreenFinished)
            ShowFx();
        else
            After(SecondsBeforeFirstFx, ShowFx);
        intoScreenFinished = true;
    }

    void ShowFx()
    {
        HideFx();
        if (CurrentHero is not { } hero || UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true })
            return;
        fx.Color = LightOf(hero);
        fx.ScaleTo(1, 0.4f).Eased(Ease.OutBack);
        fx.TurnTo(360, 40).Eased(Ease.Linear).Repeat();
    }

    void HideFx()
    {
        fx.StopTweens();
        fx.LocalScale = Vector3.Zero;
    }
}
