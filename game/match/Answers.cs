namespace Skirmora;

/// <summary>
/// Limits how many answers other players can trigger. However many times something is asked for or done, it is answered once, half a second after the
/// first time. Consequences of the master's own decisions need no such delay.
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
