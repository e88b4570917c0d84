namespace Skirmora.UI;

/// <summary>Something won in a battle: it flies in a wide bow to where it is counted. The player has it already.</summary>
public sealed class UIRewardAnimation : Widget
{
    /// <summary>Between one piece and the next, in seconds.</summary>
    const float Beat = 0.08f;

    readonly Image icon = new() { Size = new(64, 64), LocalScale = Vector3.Zero };

    protected override Element Compose() => icon;

    /// <summary>Lets some pieces fly from an element, one after the other.</summary>
    /// <param name="sign">The picture of each.</param>
    /// <param name="bow">How far they swing out to the right of their way, as a share of it; below 0 to the left.</param>
    /// <param name="landed">Called when the first one is there.</param>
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
