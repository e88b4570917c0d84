namespace Skirmora.UI;

/// <summary>
/// The icon of a reward, which flies in an arc to its target, such as the gold counter. If the target isn't on the screen, the icon fades out.
/// </summary>
public sealed class UIPathTween : Widget
{
    const float FadeTime = 0.6f;

    readonly Image icon = new() { Size = new(80, 80) };

    /// <summary>Raised when a reward has landed.</summary>
    public static Signal<RewardType> OnPathTweenCompleted { get; } = new();

    protected override Element Compose() => icon;

    /// <summary>
    /// Makes several icons of a reward fly from an element, one after another. This is only for show: the player already has the reward.
    /// </summary>
    public static void Throw(Element from, RewardType type, int count)
    {
        const float first = 0.7f, beat = 0.09f;
        for (var i = 0; i < count; i++)
        {
            var reward = new UIPathTween();
            from.GetInParents<Canvas>()!.Children.Add(reward);
            reward.icon.Position = from.Position;
            reward.Init(type, first + i * beat, SpritePool.Instance.GetCurrencySprite(type));
        }
    }

    /// <summary>Starts the flight from the icon's current position.</summary>
    public void Init(RewardType type, float pathTweenDuration, Picture? sprite)
    {
        icon.Picture = sprite;
        icon.StopTweens();
        if (TargetOf(type) is { } target && UiTweenTargetController.Find(target) is { } purse)
            Fly(purse.Object.Position, type, pathTweenDuration);
        else
            Fade();
    }

    internal static TweenTargetType? TargetOf(RewardType type) => type switch
    {
        RewardType.Gold => TweenTargetType.Gold,
        RewardType.Rubies => TweenTargetType.Rubies,
        RewardType.Globes => TweenTargetType.Mana,
        RewardType.Potion => TweenTargetType.Potion,
        RewardType.Skill => TweenTargetType.Skill,
        _ => null,
    };

    void Fly(Vector3 target, RewardType type, float seconds)
    {
        var (start, end) = (icon.Place, icon.PlaceFor(target));
        Vector2 Between(float across, float up) => start + (end - start) * new Vector2(across, up);
        icon.MoveAlong([start, Between(0.5f, 0.25f), Between(0.83f, 0.67f), end], seconds).OnEnd(() =>
        {
            OnPathTweenCompleted.Raise(type);
            icon.Destroy();
        });
    }

    void Fade()
    {
        icon.MoveTo(icon.Place + new Vector2(0, 60), FadeTime);
        icon.FadeTo(0, FadeTime).Eased(Ease.InQuad).OnEnd(() => icon.Destroy());
    }
}
