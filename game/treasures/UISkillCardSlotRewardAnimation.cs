namespace Skirmora.UI;

/// <summary>
/// The icon of a reward from a chest. It flies to the purse or button for such rewards, with a trail of sparks. The player already has the reward.
/// </summary>
public sealed class UISkillCardSlotRewardAnimation : Widget
{
    /// <summary>How far the arc bends to the left, as a share of the distance.</summary>
    const float Bow = 0.22f;

    const float Delay = 0.2f, SecondsBetweenSparks = 0.04f, SparkTime = 0.5f;

    readonly Image icon = new() { Size = new(84, 84), LocalScale = Vector3.Zero };

    /// <summary>Raised when a reward has arrived.</summary>
    public static Signal<RewardType> OnSkillCardSlotRewardAnimationFinished { get; } = new();

    protected override Element Compose() => icon;

    /// <summary>
    /// Makes the icon fly from a card to the purse or button for such rewards. If that isn't on the screen, the icon rises from the card and fades out.
    /// </summary>
    /// <param name="isDoubledEffect">Set for the second icon of a doubled card, whose arc bends to the other side.</param>
    public static void Throw(UISkillCard card, RewardType type, float seconds, bool isDoubledEffect = false)
    {
        var reward = new UISkillCardSlotRewardAnimation();
        card.Element.GetInParents<Canvas>()!.Children.Add(reward);
        (reward.icon.Position, reward.icon.Picture) = (card.Element.Position, card.Sign);
        reward.InitAnimation(type, seconds, isDoubledEffect);
    }

    void InitAnimation(RewardType type, float seconds, bool isDoubledEffect)
    {
        icon.ScaleTo(1, Delay).Eased(Ease.OutBack);
        if (UIPathTween.TargetOf(type) is { } target && UiTweenTargetController.Find(target) is { } goal)
        {
            icon.MoveInBow(goal.Object.Position, seconds, isDoubledEffect ? Bow : -Bow).Eased(Ease.InOutSine).After(Delay)
                .OnEnd(() => CompletePathTween(type));
            Every(SecondsBetweenSparks, DropSpark, Delay);
        }
        else
        {
            icon.MoveTo(icon.Place + new Vector2(0, 120), seconds).After(Delay);
            icon.FadeTo(0, seconds).Eased(Ease.InQuad).After(Delay).OnEnd(() => CompletePathTween(type));
        }
    }

    void DropSpark()
    {
        var spark = new Image("spark") { Size = new(44, 44), Place = icon.Place, LocalAngle = Dice.Effects.Float(0, 90) };
        ((Element)icon.Parent!).Children.Add(spark);
        spark.ScaleTo(0, SparkTime).OnEnd(() => spark.Destroy());
    }

    void CompletePathTween(RewardType type)
    {
        OnSkillCardSlotRewardAnimationFinished.Raise(type);
        icon.Destroy();
    }
}
