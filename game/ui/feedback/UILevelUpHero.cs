namespace Skirmora.UI.Feedback;

/// <summary>
/// Shows the leading hero's reward for a new level: either a new skill to learn, or some rubies, which have already been added to the balance.
/// </summary>
public sealed class UILevelUpHero : UIFeedbackPanelBase
{
    readonly Image imageHero = new() { Place = new(-272, 30), Size = new(290, 330) };
    readonly Image imageSkill = new() { Size = new(84, 84) };
    readonly Image tile = new() { Place = new(150, 62), Size = new(150, 150) };
    readonly Label textSkillRibbonTitle = Line(170, 34), textSkillDesc = Line(-104, 34);
    readonly Caption textSkillName = new("", 50) { Place = new(150, -48), Size = new(560, 62) };

    public static Signal OnLevelUpHeroClosed { get; } = new();

    static Label Line(float place, float size) => new() { Place = new(150, place), Size = new(560, size + 10), FontSize = size, Color = Tone.Ink };

    protected override Element ComposeWindow()
    {
        tile.Children.Add(imageSkill);
        var next = new TextButton("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 108), OnClick = ActionClose, Confirms = true };
        next.Caption.Says("Button.Continue");
        return new Panel { Size = new(1000, 640), Children = { imageHero, textSkillRibbonTitle, tile, textSkillName, textSkillDesc, next } };
    }

    protected override void Activated()
    {
        base.Activated();
        if (HeroSkillController.HeroOfNewLevel is not { } hero)
            return;
        ((Panel)GoWindow).Title.Text = Texts.Get(hero.NameKey).ToUpperInvariant();
        imageHero.Picture = SpritePool.Instance.GetHeroSprite((Hero.HeroIds)hero.Id);
        if (HeroSkillController.SkillOfNewLevel is { } skill)
            ShowSkill(skill);
        else
            ShowGift();
        hero.PlayHeroLevelUpSound();
    }

    void ShowSkill(HeroSkill skill)
    {
        tile.Picture = Pictures.Find("skill-tile/open");
        imageSkill.Picture = Pictures.Find("icon/" + skill.IconName);
        textSkillRibbonTitle.Text = Texts.Get("HeroSkill.Unlocked");
        textSkillName.Text = Texts.Get(skill.NameKey);
        textSkillDesc.Text = skill.Description;
    }

    void ShowGift()
    {
        var gift = Hero.GiftForLevel;
        tile.Picture = Pictures.Find("skill-tile/premium");
        imageSkill.Picture = SpritePool.Instance.GetCurrencySprite(gift.RewardType);
        textSkillRibbonTitle.Text = Texts.Get("LevelUp.Reward.Title");
        textSkillName.Text = Texts.Get($"RewardType.{gift.RewardType}");
        textSkillDesc.Text = Texts.Get("LevelUp.Reward.Desc")
            .Replace("[Value]", Phrase.Of($"{gift.RewardValue}")).Replace("[RewardType]", textSkillName.Text);
    }

    public override void ActionClose()
    {
        base.ActionClose();
        OnLevelUpHeroClosed.Raise();
    }
}
