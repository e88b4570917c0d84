namespace Skirmora;

/// <summary>
/// Lets nobody make another send at once. What others may ask for at will, or do again and again, is noted here and answered once, half a
/// second later, however often they did it. What follows from the master's own decisions needs no such delay.
/// </summary>
public static class Answers
{
    const float Tick = 0.5f;

    /// <param name="answer">A method by its name: it says how things are then.</param>
    public static void AnswerSoon(this Component component, Action answer)
    {
        if (!component.IsPending(answer))
            component.After(Tick, answer);
    }
}
