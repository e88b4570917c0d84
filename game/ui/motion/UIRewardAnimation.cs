namespace Skirmora.UI;

/// <summary>
/// The icon of a reward from a battle, which flies in a wide arc to its target, such as the points counter. This is only for show: the player already
/// has the reward.
/// </summary>
public sealed class UIRewardAnimation : Widget
{
    /// <summary>Seconds between two icons.</summary>
    const float Beat = 0.08f;

    readonly Image icon = new() { Size = new(64, 64), LocalScale = Vector3.Zero };

    protected override Element Compose() => icon;

    /// <summary>Makes several icons fly from an element, one after another.</summary>
    /// <param name="sign">The picture of each icon.</param>
    /// <param name="bow">How far the arc bends to the right, relative to the distance; to the left if negative.</param>
    /// <param name="landed">Called when the first one arrives.</param>
    public static void Throw(Element from, Picture? sign, TweenTargetType target, int count, float seconds, float bow, Action landed)
    {
        if (UiTweenTargetController.Find(target) is not { } goal)
        {
            landed();
            return;
        }
        for (var i = 0; i < count; i++)
        {
            var reward = new UIRewardAnimation();
            from.GetInParents<Canvas>()!.Children.Add(reward);
            (reward.icon.Picture, reward.icon.Position) = (sign, from.Position);
            reward.InitAnimation(goal.Object.Position, i * Beat, seconds, bow, i == 0 ? landed : null);
        }
    }

    void InitAnimation(Vector3 end, float delay, float seconds, float bow, Action? landed)
    {
        icon.ScaleTo(1, 0.2f).Eased(Ease.OutBack).After(delay);
        icon.MoveInBow(end, seconds, bow).Eased(Ease.InOutSine).After(delay).OnEnd(() =>
        {
            landed?.Invoke();
            icon.Destroy();
        });
    }
}
