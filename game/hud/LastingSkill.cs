namespace Skirmora.UI;

/// <summary>Shown instead of a button for a lasting skill, which needs no button because it is always active.</summary>
public sealed class LastingSkill(ActiveSkillData card) : Widget
{
    readonly Image sign = new(card.Kind.Sign) { Size = new(84, 84) };

    protected override Element Compose() => new Button
    {
        Picture = Pictures.Find(card.Kind.Face),
        Size = new(150, 150),
        Components = { new UILongPressButton { SkillType = card.SkillType } },
        Children = { sign, new CardHealth(card), UISkillButton.ComposeStars(card) },
    };

    protected override void Created() =>
        sign.Tween(-5, 5, 0.5f, x => sign.Place = new(x, 0)).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
}
