namespace Skirmora.UI;

/// <summary>A row of emojis to choose from. It closes after a choice.</summary>
/// <param name="hideAutomatically">Whether it also closes by itself after a while.</param>
public sealed class UIShowEmojiReactionButtons(bool hideAutomatically = true) : Widget
{
    const float SecondsShown = 2, Distance = 112;

    readonly UIEmojiReactionButton[] emojisButtons = [.. Enumerable.Range(0, ArmyEmoji.Count).Select(id => new UIEmojiReactionButton(id))];

    Action Close => field ??= Hide;

    protected override Element Compose()
    {
        var row = new Element("emoji reactions");
        foreach (var button in emojisButtons)
            row.Children.Add(button);
        return row;
    }

    protected override void Created() => HearWhenOn(UIEmojiReactionButton.OnShowEmojiReaction, _ => Hide());

    protected override void Deactivated()
    {
        Cancel(Close);
        foreach (var button in emojisButtons)
            button.IsActiveSelf = false;
    }

    /// <param name="isInViewportEmoji">Whether the others see the emoji in the middle of the screen, and not just where the army fell.</param>
    public void Init(bool isInViewportEmoji)
    {
        for (var i = 0; i < emojisButtons.Length; i++)
            emojisButtons[i].Init(new((i - (emojisButtons.Length - 1) / 2f) * Distance, 0), isInViewportEmoji);
        Cancel(Close);
        if (hideAutomatically)
            After(SecondsShown, Close);
    }

    public void Hide()
    {
        Cancel(Close);
        foreach (var button in emojisButtons)
            if (button.IsActiveSelf)
                button.Hide();
    }
}
