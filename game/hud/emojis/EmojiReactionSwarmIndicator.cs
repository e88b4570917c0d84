namespace Skirmora.UI;

/// <summary>A face that points to its player's army, or to where that army fell.</summary>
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
