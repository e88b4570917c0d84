namespace Skirmora.UI;

/// <summary>A hero as a card: grey if the player doesn't have him, with stars if he leads.</summary>
public sealed class UIHeroSkillCard : UISkillCard
{
    readonly Image selectedPotionCardFx = new("card-chosen") { Stretch = Vector2.One, Size = new(52, 52), IsActiveSelf = false };
    Hero? hero;

    /// <summary>How many stars the player is considering for the hero; 0 if he isn't selected.</summary>
    int seenStars;

    /// <summary>Raised with the hero whom the player selects.</summary>
    public static Signal<int> OnHeroCardSelected { get; } = new();

    protected override Element Compose()
    {
        Face.Children.Add(selectedPotionCardFx);
        // These cards are small, and a name needs no space beside it.
        (Face.Title.FontSize, Face.Title.Size) = (46, new(196, 50));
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
        Face.Show(shown).SetSpent(shown.Ownership != Ownership.Owning && !Leadership.Leads(shown));
        if (seenStars > 0 && !shown.IapUnlocked)
            Face.SetFrame(seenStars);
    }

    public override void ActionAddSkill()
    {
        QuickPunchHighlightCard();
        if (hero != null)
            OnHeroCardSelected.Raise(hero.Id);
    }

    /// <summary>Marks the card if it is that hero's, and frames it as if he led with this many stars.</summary>
    public void Mark(Hero chosen, int stars)
    {
        selectedPotionCardFx.IsActiveSelf = chosen == hero;
        seenStars = chosen == hero ? stars : 0;
        Show();
    }
}
