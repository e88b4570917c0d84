namespace Skirmora;

/// <summary>
/// Limits how many messages other players can make this peer send. All requests within half a second get a single answer. Messages that other players
/// can't trigger don't need this.
/// </summary>
public static class Answers
{
    const float Tick = 0.5f;

    /// <param name="answer">Sends the current state. Must be the same method each time, not a new lambda.</param>
    public static void AnswerSoon(this Component component, Action answer)
    {
        if (!component.IsPending(answer))
            component.After(Tick, answer);
    }
}
