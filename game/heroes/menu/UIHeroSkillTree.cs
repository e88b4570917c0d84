namespace Skirmora.UI;

/// <summary>The skills of a hero in the order in which he learns them, with the details and prices of the selected one.</summary>
public sealed class UIHeroSkillTree : Widget
{
    const float TileSize = 124, Step = 188, DealsWidth = 446, FilmWidth = 96;

    /// <summary>The width of the texts, which end before the chart's signs.</summary>
    const float LineWidth = 424;

    readonly GuiHeroSkillSelector[] tiles = [new(), new(), new(), new()];

    /// <summary>The lines from each tile to the next. They are filled once the hero has learnt the skill on the left.</summary>
    readonly Image[] connectors = [.. Enumerable.Range(0, 3).Select(_ => new Image("bar/yellow") { Stretch = Vector2.One, Size = new(-8, -8) })];

    readonly Label skillName = Line(208, 36, 44, Font.Title), effect = Line(172, 30, 38), state = Line(113, 23, 56);
    readonly PriceButton train = Deal("HeroSkill.Train"), keep = Deal("HeroSkill.Keep"), skip = Deal("HeroSkill.Skip");
    readonly FilmButton film;
    Hero? hero;
    HeroSkill? selectedHeroSkill;

    public UIHeroSkillTree() => film = new(() => Do(Rental.Offer)) { Anchor = Spot.BottomLeft, Place = new(4, 184), Size = new(84, 84) };

    static Label Line(float place, float size, float height, Font font = default) => new()
    {
        Anchor = Spot.BottomLeft,
        Place = new(0, place),
        Size = new(LineWidth, height),
        Font = font,
        FontSize = size,
        Color = Tone.Ink,
        Wraps = true,
    };

    static PriceButton Deal(string key) => new(key) { Element = { Size = new((DealsWidth - 12) / 2, 102) } };

    protected override Element Compose()
    {
        var tree = new Element { Anchor = Spot.Top, Size = new(3 * Step + TileSize, TileSize) };
        for (var i = 0; i < connectors.Length; i++)
            tree.Children.Add(new Image("bar/back")
            {
                Anchor = Spot.Left,
                Place = new(TileSize - 8 + i * Step, 0),
                Size = new(Step - TileSize + 16, 28),
                Children = { connectors[i] },
            });
        for (var i = 0; i < tiles.Length; i++)
        {
            tiles[i].Element.Anchor = Spot.Left;
            tiles[i].Element.Place = new(i * Step, 0);
            tiles[i].OnSelect = Select;
            tree.Children.Add(tiles[i]);
        }
        train.OnBuy = () => Do(skill => HeroSkillController.Instance?.BuyTraining(skill));
        keep.OnBuy = () => Do(skill => HeroSkillController.Instance?.InstantUpgradeSkill(skill.ID, skill.HeroID));
        skip.OnBuy = () => Do(skill => HeroSkillController.Instance?.SkipUpgradeSkill(skill.ID, skill.HeroID, isForFree: false));
        var deals = new Grid { Anchor = Spot.BottomLeft, Size = new(DealsWidth, 102), Spacing = new(12, 0), Children = { train, skip, keep } };
        return new("skills")
        {
            Stretch = Vector2.One,
            Children = { tree, film, skillName, effect, state, deals, new UISkillPentagon { Element = { Anchor = Spot.BottomRight, Place = new(0, 14) } } },
        };
    }

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, ShowState);
        Refresh();
        // Wait a frame, because the chart isn't listening to the signal yet.
        After(0, Tell);
    }

    protected override void Deactivated() => CancelAll();

    void Tell()
    {
        if (selectedHeroSkill != null)
            GuiHeroMenu.OnSelectHeroSkill.Raise(selectedHeroSkill);
    }

    void Do(Action<HeroSkill> deal)
    {
        if (selectedHeroSkill != null)
            deal(selectedHeroSkill);
    }

    public Element? FindTile(HeroSkill skill) => IsOn ? tiles.FirstOrDefault(tile => tile.HeroSkill == skill)?.Element : null;

    public void Select(HeroSkill skill)
    {
        selectedHeroSkill = skill;
        Refresh();
        Tell();
    }

    /// <summary>Shows a hero. If he is a different one, selects the first skill that he can still learn.</summary>
    public void Show(Hero shown)
    {
        var isOther = hero != shown;
        hero = shown;
        if (isOther)
            selectedHeroSkill = shown.GetHeroSkills().FirstOrDefault(skill => skill is { IsAvailable: false, LockState: LockState.Unlocked })
                ?? shown.GetHeroSkills()[0];
        Refresh();
        if (isOther && IsOn)
            Tell();
    }

    void Refresh()
    {
        if (hero is not { } shown || !IsOn)
            return;
        selectedHeroSkill?.IsNew = false;
        var skills = shown.GetHeroSkills();
        for (var i = 0; i < tiles.Length; i++)
        {
            tiles[i].IsShown = i < skills.Count;
            if (i < skills.Count)
                tiles[i].InitSkillSelector(skills[i], skills[i] == selectedHeroSkill);
        }
        for (var i = 0; i < connectors.Length; i++)
            connectors[i].Fill = i < skills.Count && skills[i].IsAvailable ? 1 : 0;
        ShowSkill();
    }

    void ShowSkill()
    {
        if (selectedHeroSkill is not { } skill)
            return;
        skillName.Text = Texts.Get(skill.NameKey);
        effect.Text = skill.SkillType == Enums.SkillType.Active
            ? Texts.Get("HeroSkill.Active", Helpers.GetLocalizedHeroName(skill.HeroID))
            : skill.Description;
        train.IsShown = HeroSkillController.Instance?.CanBeTrained(skill) == true;
        film.IsActiveSelf = HeroSkillController.CanBeRented(skill);
        var filmWidth = film.IsActiveSelf ? FilmWidth : 0;
        foreach (var line in (Label[])[skillName, effect])
            (line.Place, line.Size) = (line.Place with { X = filmWidth }, line.Size with { X = LineWidth - filmWidth });
        skip.IsShown = skill.SkillState == SkillState.Upgrading;
        keep.IsShown = HeroSkillController.IsForSale(skill);
        train.SetPrice(RewardType.Gold, skill.UnlockPrice);
        skip.SetPrice(RewardType.Rubies, skill.UnlockSkipPrice);
        keep.SetPrice(RewardType.Rubies, skill.InstantBuyAndUnlockPrice);
        ShowState();
    }

    void ShowState()
    {
        if (selectedHeroSkill is not { } skill || HeroSkillController.Instance is not { } heroes)
            return;
        state.Text = Describe(skill, heroes);
        if (skill is { SkillType: Enums.SkillType.Passive, LockState: LockState.Unlocked } && !Leadership.Leads(skill.HeroID))
            state.Text += "\n" + Texts.Get("HeroSkill.OnlyWhileLeading", Helpers.GetLocalizedHeroName(skill.HeroID));
    }

    static string Describe(HeroSkill skill, HeroSkillController heroes)
    {
        var left = Helpers.GetTimeStringFromTimeSpan(TimeSpan.FromSeconds(Math.Max(0, heroes.GetTimeLeftForCurrentUpgrade().TotalSeconds)));
        return skill switch
        {
            { SkillType: Enums.SkillType.Active } => "",
            { LockState: LockState.Locked } => Texts.Get("Notice.Locked", skill.UnlockLevel),
            { SkillState: SkillState.Upgrading } => Texts.Get("HeroSkill.Upgrading", left),
            { SkillState: SkillState.Rented } => Texts.Get("HeroSkill.Rented"),
            { SkillState: SkillState.Premium } => Texts.Get("HeroSkill.Premium"),
            _ when HeroSkillController.GetMissingCondition(skill) is { } missing => UpgradeTexts.Needs(missing),
            _ when heroes.GetCurrentUpgradingSkill() is { } other =>
                Texts.Get("HeroSkill.Busy", Helpers.GetLocalizedHeroName(other.HeroID), Texts.Get(other.NameKey), left),
            _ => Texts.Get("HeroSkill.Open", Helpers.GetRichTextTimerFromTimeSpan(TimeSpan.FromSeconds(skill.UnlockTime), textSizeUnits: 20)),
        };
    }
}
