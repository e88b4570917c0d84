namespace Skirmora.UI;

/// <summary>A hero as a card: grey for one whom the player doesn't have, with stars for the one who leads.</summary>
public sealed class UIHeroSkillCard : UISkillCard
{
    readonly Image selectedPotionCardFx = new("card-chosen") { Stretch = Vector2.One, Size = new(52, 52), IsActiveSelf = false };
    Hero? hero;

    /// <summary>Raised with the hero to whom the player turns.</summary>
    public static Signal<int> OnHeroCardSelected { get; } = new();

    protected override Element Compose()
    {
        Face.Children.Add(selectedPotionCardFx);
        // A portrait has air around it.
        Face.Icon.Size = new(70);
        return base.Compose();
    }

    protected override void Activated()
    {
        Hear(Nation.OnCurrentHeroChanged, _ => Show());
        Hear(Hero.OnHeroValuesChanged, _ => Show());
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    public void InitSkillCard(Hero shown)
    {
        hero = shown;
        IsPressable = true;
        Show();
    }

    void Show()
    {
        if (hero is not { } shown)
            return;
        var pool = SpritePool.Instance;
        Face.Show(pool.GetSkillCardBackgroundSprite((ActiveSkillType)shown.Id), pool.GetHeroSprite((Hero.HeroIds)shown.Id),
            Helpers.GetLocalizedHeroName(shown.Id).ToUpperInvariant());
        var stars = Leadership.GetStars(shown);
        Face.SetFrame(Math.Max(1, stars));
        Face.SetStars(stars);
        Face.SetSpent(shown.Ownership != Ownership.Owning && stars == 0);
    }

    public override void ActionAddSkill()
    {
        QuickPunchHighlightCard();
        if (hero != null)
            OnHeroCardSelected.Raise(hero.Id);
    }

    /// <summary>Marks the card if it is that hero's.</summary>
    public void Mark(Hero chosen) => selectedPotionCardFx.IsActiveSelf = chosen == hero;
}
