namespace Skirmora;

/// <summary>
/// Keeps other players from triggering any number of answers. Whatever they can ask for or do repeatedly is noted here and answered once, half a
/// second later, however often they did it. Consequences of the master's own decisions need no such delay.
/// </summary>
public static class Answers
{
    const float Tick = 0.5f;

    /// <param name="answer">A named method, which sends how things are at that time.</param>
    public static void AnswerSoon(this Component component, Action answer)
    {
        if (!component.IsPending(answer))
            component.After(Tick, answer);
    }
}
