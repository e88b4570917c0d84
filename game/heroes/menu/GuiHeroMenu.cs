namespace Skirmora.UI;

/// <summary>The heroes' page: a list of all heroes, and the selected one with his abilities in battle and his skills for the army.</summary>
public sealed class GuiHeroMenu : Widget
{
    const float ListWidth = 250, StageWidth = 440, Gap = 24;

    readonly UIHeroSelectorList list = new() { Element = { Anchor = Spot.Left, Size = new(ListWidth, Parts.Height) } };
    readonly UIHeroPreview preview = new() { Element = { Anchor = Spot.Left, Place = new(ListWidth + Gap, 0) } };
    readonly UIHeroSkillSummonDetails summoning = new();
    readonly UIHeroSkillTree skills = new();
    readonly UIHeroSkillTabButton[] views = [new("Heroes.Summon"), new("Heroes.Skills")];
    readonly Label heroDescriptionText = new() { Anchor = Spot.Top, Place = new(0, -84), Size = new(690, 40), FontSize = 28, Color = Tone.Ink.WithAlpha(0.75f) };
    readonly Parts heroes;
    readonly UIHeroLockOverlay locked = new();
    Hero? selectedHero;

    public GuiHeroMenu()
    {
        var left = new Element { Size = new(ListWidth + Gap + StageWidth, Parts.Height), Children = { list, preview } };
        var right = new Element
        {
            Size = new(690, Parts.Height),
            Children =
            {
                new Grid { Anchor = Spot.Top, Align = Spot.Top, Spacing = new(20, 0), Children = { views[0], views[1] } },
                heroDescriptionText,
                new Element { Anchor = Spot.Bottom, Size = new(690, 400), Children = { summoning, skills } },
            },
        };
        heroes = new(left, right);
    }

    public static GuiHeroMenu? Instance { get => field.OrNone(); private set; }

    /// <summary>Raised with the hero that the player selects.</summary>
    public static Signal<Hero> OnHeroSelected { get; } = new();

    /// <summary>Raised with the hero when the player makes him the leader without paying globes.</summary>
    public static Signal<Hero> OnHeroSwitched { get; } = new();

    /// <summary>Raised with the skill that the player selects.</summary>
    public static Signal<HeroSkill> OnSelectHeroSkill { get; } = new();

    protected override Element Compose()
    {
        (preview.OnUse, preview.OnBuy, preview.OnNext, preview.OnPrevious, preview.OnUnlock) =
            (ActionUseHero, ActionBuyHero, ActionNextHero, ActionPreviousHero, ActionUnlockHero);
        for (var i = 0; i < views.Length; i++)
        {
            var view = i;
            views[i].OnSelect = () => Turn(view);
        }
        // Whoever comes because of the badge on the heroes' button should see the new skills at once.
        Turn(HeroSkillController.AreAllUnlockedHeroSkillsSeen() ? 0 : 1);
        return new("hero menu") { Stretch = Vector2.One, Children = { heroes, locked, new SkillPathAnimation() } };
    }

    /// <summary>Switches between the views: 0 for the hero's stars, 1 for his skills.</summary>
    public void Turn(int view)
    {
        for (var i = 0; i < views.Length; i++)
            views[i].Select(i == view);
        (summoning.IsShown, skills.IsShown) = (view == 0, view == 1);
        preview.OffersUse = view == 1;
        Refresh();
    }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        AudioLocator.GetAudio().PlaySound(SoundId.UIHeroes);
        Hear(UIHeroSkillSummonDetails.OnHeroSkillStarSelected, (_, stars) => list.Mark(selectedHero!, stars));
        Hear(UIHeroSkillCard.OnHeroCardSelected, id => Show(Player.Instance?.GetNationHeroByID(id)));
        Hear(Nation.OnCurrentHeroChanged, Refresh);
        Hear(Hero.OnHeroValuesChanged, Refresh);
        Hear(HeroSkill.OnHeroSkillChanged, Refresh);
        Hear(Texts.OnLanguageChanged, Refresh);
        Hear(HeroSkillController.OnHeroLockChanged, Open);
        Hear(SaveController.OnSaveGameLoaded, Open);
        Open();
    }

    void Open()
    {
        var isOpen = HeroSkillController.IsHeroLogicUnlocked();
        (heroes.IsActiveSelf, locked.IsShown) = (isOpen, !isOpen);
        if (!isOpen || Player.Instance?.CurrentNation is not { } nation)
            return;
        var offered = nation.GetOfferedHeroes();
        list.Show(offered);
        Show(selectedHero ?? nation.GetCurrentHero() ?? offered.FirstOrDefault());
    }

    /// <summary>Selects a hero.</summary>
    public void Show(Hero? hero)
    {
        if (hero == null)
            return;
        var isOther = selectedHero != hero;
        selectedHero = hero;
        Refresh();
        if (!isOther)
            return;
        preview.Leap();
        OnHeroSelected.Raise(hero);
    }

    /// <summary>Selects a hero who was just bought, and plays his unlock animation.</summary>
    public void PlayHeroUnlockAnimation(int heroId)
    {
        Show(Player.Instance?.GetNationHeroByID(heroId));
        preview.Free();
    }

    /// <summary>The tile of a skill; null if it isn't visible.</summary>
    public Element? FindTile(HeroSkill skill) => skills.FindTile(skill);

    /// <summary>Selects a skill of the selected hero.</summary>
    public void Select(HeroSkill skill) => skills.Select(skill);

    void Refresh()
    {
        if (selectedHero is not { } hero)
            return;
        preview.Show(hero);
        heroDescriptionText.Text = Texts.Get($"{hero.NameKey}.Description");
        summoning.Show(hero);
        list.Mark(hero, summoning.CurrentStars);
        skills.Show(hero);
    }

    void ActionNextHero() => Show(Player.Instance?.CurrentNation?.GetNextHeroInList(selectedHero));

    void ActionPreviousHero() => Show(Player.Instance?.CurrentNation?.GetPreviousHeroInList(selectedHero));

    void ActionUseHero()
    {
        if (selectedHero != null)
            UIReplaceHero.AskFor(selectedHero, Leadership.GetFreeStars(selectedHero), () => Switch(Leadership.Use));
    }

    /// <summary>Shows the hero's pack, which is sold in the shop.</summary>
    void ActionUnlockHero() =>
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, IABController.Instance?.GetHeroIabItem(selectedHero?.Id ?? 0));

    void ActionBuyHero() => Switch(Leadership.Buy);

    void Switch(Func<Hero, bool> deal)
    {
        if (selectedHero is { } hero && deal(hero))
            OnHeroSwitched.Raise(hero);
    }
}
