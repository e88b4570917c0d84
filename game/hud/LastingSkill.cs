namespace Skirmora.UI;

/// <summary>Stands where others have a button: a skill that lasts works by itself.</summary>
public sealed class LastingSkill(ActiveSkillData card) : Widget
{
    readonly Image health = new("bar/green") { Stretch = Vector2.One, Size = new(-8, -8) };
    readonly Image sign = new(SkillPictures.SignOf(card.SkillType)) { Size = new(84, 84) };

    protected override Element Compose() => new Image(SkillPictures.FaceOf(card.SkillType))
    {
        Size = new(150, 150),
        Children = { sign, UISkillButton.ComposeHealth(health), UISkillButton.ComposeStars(card) },
    };

    protected override void Activated()
    {
        Hear(SkillCardController.OnSkillCardHealthChanged, HandleOnSkillCardHealthChanged);
        UISkillButton.ShowHealth(health, card);
        sign.Tween(-5, 5, 0.5f, x => sign.Place = new(x, 0)).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
    }

    void HandleOnSkillCardHealthChanged(ActiveSkillData changed)
    {
        if (changed == card)
            UISkillButton.ShowHealth(health, card);
    }
}
