namespace Skirmora.SwarmLogic;

/// <summary>The emojis that the army's player sends to the others.</summary>
public sealed class ArmyEmoji(SwarmGroupController army)
{
    /// <summary>How many emojis players can send. There are two more, which the game itself shows when somebody joins or leaves.</summary>
    public const int Count = 6;

    /// <summary>The id -1 sends a random emoji, one of the first four.</summary>
    const int AnyFace = -1, FacesToDraw = 4;

    /// <summary>Minimum seconds between two emojis. Any sent sooner are ignored.</summary>
    const float Pause = 1.5f;

    SharedObject shared = null!;
    EmojiReactionIndicatorPositionReporter? reporter;
    double next;

    public void Receive(SharedObject sharedArmy)
    {
        shared = sharedArmy;
        shared.Receive<int, bool>("RequestEmojiReaction", From.Owner, Show);
    }

    /// <param name="isInViewportEmoji">Whether everybody sees the emoji in the middle of the screen instead of at the army.</param>
    public void Send(int emojiId, bool isInViewportEmoji) =>
        shared.Call("RequestEmojiReaction", To.All, emojiId == AnyFace ? Dice.Effects.Int(0, FacesToDraw) : emojiId, isInViewportEmoji);

    void Show(int emojiId, bool isInViewportEmoji)
    {
        if (Time.Now < next || emojiId is < 0 or >= Count || !army.IsPlayerGroup())
            return;
        next = Time.Now + Pause;
        if (!isInViewportEmoji)
            ShowAtArmy(emojiId);
        if (isInViewportEmoji || army.IsMine())
            SwarmGroupController.OnEmojiRequested.Raise(army, emojiId);
    }

    /// <summary>Shows the emoji above the army, or where the army died.</summary>
    void ShowAtArmy(int emojiId)
    {
        reporter.OrNone()?.Object.Destroy();
        reporter = new(army, emojiId);
        Scenes.Current.Add(new SceneObject("emoji") { Position = army.GetLastKnownPlace(), Components = { reporter } });
    }
}
