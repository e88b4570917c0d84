namespace Skirmora.UI;

/// <summary>A button that sends an emoji to the other players.</summary>
public sealed class UIEmojiReactionButton : Button
{
    public const float Width = 104;

    const float Reach = 50;

    readonly int emojiId;
    Vector2 rest;
    bool isInViewportEmoji;

    public UIEmojiReactionButton(int emojiId) : base("round/blue")
    {
        this.emojiId = emojiId;
        Size = new(Width);
        Alpha = 0;
        IsActiveSelf = false;
        Children.Add(new Image($"emoji/{emojiId}") { Size = new(82, 82), Place = new(0, 4) });
        Components.Add(new BattleSign(SignRank.Panel));
        OnClick = ActionSendEmojiReaction;
    }

    Action SwitchOff => field ??= () => IsActiveSelf = false;

    /// <summary>Raised when the player has chosen an emoji.</summary>
    public static Signal<int> OnShowEmojiReaction { get; } = new();

    /// <summary>Makes the button slide in from below.</summary>
    public void Init(Vector2 place, bool isInViewport)
    {
        (rest, isInViewportEmoji) = (place, isInViewport);
        this.StopTweens();
        (IsActiveSelf, IsUsable, Place, Alpha) = (true, true, rest - Reach * Vector2.UnitY, 0);
        this.FadeTo(1, 0.25f);
        this.MoveTo(rest, 0.5f).Eased(Ease.OutQuint);
    }

    void ActionSendEmojiReaction()
    {
        SwarmGroupController.Instance?.SendEmojiReaction(emojiId, isInViewportEmoji);
        OnShowEmojiReaction.Raise(emojiId);
    }

    public void Hide()
    {
        IsUsable = false;
        this.StopTweens();
        this.FadeTo(0, 0.25f);
        this.MoveTo(rest - Reach * Vector2.UnitY, 0.25f).Eased(Ease.InQuint).OnEnd(SwitchOff);
    }
}
