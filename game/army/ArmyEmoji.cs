namespace Skirmora.SwarmLogic;

/// <summary>The faces that the army's player makes at the others.</summary>
public sealed class ArmyEmoji(SwarmGroupController army)
{
    /// <summary>Players have the first six; the game itself greets with the others.</summary>
    public const int Count = 6;

    /// <summary>Stands for any of the first faces.</summary>
    const int AnyFace = -1, FacesToDraw = 4;

    /// <summary>Seconds between two faces. Any that come faster are ignored.</summary>
    const float Pause = 1.5f;

    SharedObject shared = null!;
    EmojiReactionIndicatorPositionReporter? reporter;
    double next;

    public void Receive(SharedObject sharedArmy)
    {
        shared = sharedArmy;
        shared.Receive<int, bool>("RequestEmojiReaction", From.Owner, Show);
    }

    /// <param name="isInViewportEmoji">Everybody sees it in the middle of the screen, not just where the army was.</param>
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

    /// <summary>Every peer knows for itself where the army is, or where it fell.</summary>
    void ShowAtArmy(int emojiId)
    {
        reporter.OrNone()?.Object.Destroy();
        reporter = new(army, emojiId);
        Scenes.Current.Add(new SceneObject("emoji") { Position = army.GetLastKnownPlace(), Components = { reporter } });
    }
}
