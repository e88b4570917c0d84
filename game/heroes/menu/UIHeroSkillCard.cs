namespace Skirmora.UI;

/// <summary>The card of a hero. It is grey if the player doesn't have him, and shows his stars if he leads.</summary>
public sealed class UIHeroSkillCard : UISkillCard
{
    readonly Image selectedPotionCardFx = new("card-chosen") { Stretch = Vector2.One, Size = new(52, 52), IsActiveSelf = false };
    Hero? hero;

    /// <summary>The number of stars that the player has selected for this hero; 0 if the hero isn't selected.</summary>
    int seenStars;

    /// <summary>Raised with the id of the hero that the player selects.</summary>
    public static Signal<int> OnHeroCardSelected { get; } = new();

    protected override Element Compose()
    {
        Face.Children.Add(selectedPotionCardFx);
        // The name is large and fills the whole width, because these cards are small.
        (Face.Title.FontSize, Face.Title.Size) = (46, new(196, 50));
        return base.Compose();
    }

    protected override void Activated()
    {
        Hear(Nation.OnCurrentHeroChanged, Show);
        Hear(Hero.OnHeroValuesChanged, Show);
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

    /// <summary>Highlights the card if it belongs to the selected hero, with the frame for this many stars.</summary>
    public void Mark(Hero chosen, int stars)
    {
        selectedPotionCardFx.IsActiveSelf = chosen == hero;
        seenStars = chosen == hero ? stars : 0;
        Show();
    }
}
