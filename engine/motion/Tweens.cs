namespace Skirmora.Engine;

/// <summary>All running tweens, in the order in which they were created.</summary>
public static class Tweens
{
    static readonly List<Motion> Running = [];
    static readonly List<Motion> Over = [];
    static int shown;

    /// <summary>Ends all tweens of that name at their current values.</summary>
    public static void Stop(string id) => End(null, id, completes: false);

    /// <summary>Ends all tweens of that name at their last values.</summary>
    public static void Complete(string id) => End(null, id, completes: true);

    /// <summary>Ends all tweens of an object at their current values.</summary>
    public static void StopTweens(this SceneObject owner) => End(owner, null, completes: false);

    /// <summary>Ends all tweens of an object at their last values.</summary>
    public static void CompleteTweens(this SceneObject owner) => End(owner, null, completes: true);

    /// <summary>Ends every tween at its current value.</summary>
    public static void StopAll() => End(null, null, completes: false);

    static void End(SceneObject? owner, string? id, bool completes)
    {
        // Tweens that are started by a completed one's callbacks keep running.
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = Running[i];
            if (tween.IsPart || owner != null && tween.Owner != owner || id != null && tween.Id != id)
                continue;
            if (completes)
                tween.Complete();
            else
                tween.Stop();
        }
    }

    internal static T Start<T>(T motion) where T : Motion
    {
        Running.Add(motion);
        return motion;
    }

    /// <summary>Advances all tweens to this frame.</summary>
    internal static void Run()
    {
        // Tweens that ended earlier are only freed after this round, because the parts of a sequence may still be among the running ones.
        var free = Over.Count;
        Run(0);
        for (var i = 0; i < free; i++)
            Over[i].Free();
        Over.RemoveRange(0, free);
    }

    /// <summary>Sets the first value of tweens created since <see cref="Run()"/>, so that no frame shows the old value.</summary>
    internal static void RunNew() => Run(shown);

    static void Run(int first)
    {
        var count = Running.Count;
        shown = first;
        for (var i = first; i < count; i++)
        {
            var tween = Running[i];
            if (!tween.IsPart)
                tween.Advance();
            if (tween.IsPart)
                continue;
            if (tween.IsOver)
                Over.Add(tween);
            else
                Running[shown++] = tween;
        }
        Running.RemoveRange(shown, count - shown);
    }

    internal static void Reset()
    {
        Running.Clear();
        Over.Clear();
        shown = 0;
    }
}
