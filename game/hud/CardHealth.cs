namespace Skirmora.UI;

/// <summary>A bar that shows how worn a card is. When a kill repairs the card, the bar visibly fills up.</summary>
public sealed class CardHealth(ActiveSkillData card) : Widget
{
    const int WornShare = 30;
    const float FillTime = 0.2f, ShineTime = 0.6f;

    readonly Image skillHealthBarImage = new("bar/green") { Stretch = Vector2.One, Size = new(-8, -8) };
    readonly Image shine = new("shine") { Size = new(170, 170), Alpha = 0 };
    float skillHealth;

    protected override Element Compose() => new Image("bar/back")
    {
        Anchor = Spot.Top,
        Pivot = Spot.Middle,
        Place = new(0, -4),
        Size = new(104, 26),
        Children = { skillHealthBarImage, shine },
    };

    protected override void Created() => HearWhenOn(SkillCardController.OnSkillCardHealthChanged, HandleOnSkillCardHealthChanged);

    protected override void Activated() => Show(card.GetCurrentHealthProgress());

    void HandleOnSkillCardHealthChanged(ActiveSkillData changed)
    {
        if (changed != card)
            return;
        var (before, progress) = (skillHealth, card.GetCurrentHealthProgress());
        Show(progress);
        if (progress <= before)
            return;
        skillHealthBarImage.Fill = before;
        skillHealthBarImage.FillTo(progress, FillTime).Eased(Ease.Linear);
        Shine(progress);
    }

    /// <summary>Sets the bar's length and colour: green for a good card, yellow for a worn one, red for one that is about to break.</summary>
    void Show(float progress)
    {
        skillHealthBarImage.StopTweens();
        skillHealthBarImage.Fill = skillHealth = progress;
        skillHealthBarImage.Picture = Pictures.Find(progress * 100 <= WornShare ? "bar/red" : progress < 0.6f ? "bar/yellow" : "bar/green");
    }

    /// <summary>Flashes a light at the end of the bar.</summary>
    void Shine(float progress)
    {
        shine.StopTweens();
        shine.Place = new((progress - 0.5f) * 96, 0);
        shine.Tween(shine, 0, 1, ShineTime, static (shine, time) =>
            (shine.Alpha, shine.LocalScale, shine.LocalAngle) = (1 - MathF.Pow(time, 4), new(0.4f + 0.6f * time), 90 * time)).Eased(Ease.Linear);
        Element.CompleteTweens();
        Element.PunchScale(0.25f, ShineTime);
    }
}
