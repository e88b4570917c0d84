namespace Skirmora.UI;

/// <summary>An indicator that shows an emoji, and points to the sender's army or to where it fell.</summary>
public sealed class EmojiReactionSwarmIndicator : SwarmIndicator
{
    readonly EmojiFace face;

    public EmojiReactionSwarmIndicator(SwarmGroupController army, int emojiId) : this(army, new EmojiFace(emojiId, army))
    {
    }

    EmojiReactionSwarmIndicator(SwarmGroupController army, EmojiFace face) : base(army.GroupColor, face)
    {
        this.face = face;
        face.Appear();
    }

    public void Hide() => face.Vanish();
}
