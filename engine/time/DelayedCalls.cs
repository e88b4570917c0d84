namespace Skirmora.Engine;

/// <summary>The pending calls of all components, sorted by due time, then by the order in which they were requested.</summary>
static class DelayedCalls
{
    static readonly PriorityQueue<DelayedCall, (double Due, long Order)> Pending = new();
    static readonly Stack<DelayedCall> Spare = new();
    static readonly List<(DelayedCall Call, (double Due, long Order) Place)> TooEarly = [];
    static long order;

    public static void Add(Component owner, Action method, float seconds, double? interval) =>
        Add(owner, method, static (_, method) => ((Action)method)(), seconds, interval);

    public static void Add<T>(T owner, Action<T> method, float seconds, double? interval) where T : Component =>
        Add(owner, method, static (owner, method) => ((Action<T>)method)((T)owner), seconds, interval);

    static void Add(Component owner, Delegate method, Action<Component, Delegate> run, float seconds, double? interval)
    {
        if (owner.IsDestroyed)
            return;
        var call = Spare.TryPop(out var spare) ? spare : new DelayedCall();
        (call.Owner, call.Method, call.Run) = (owner, method, run);
        call.Interval = interval;
        call.Due = Time.Now + Math.Max(0, seconds);
        call.NotBefore = Time.FrameCount + 1;
        call.NextOfOwner = owner.FirstCall;
        owner.FirstCall = call;
        Pending.Enqueue(call, (call.Due, order++));
    }

    /// <summary>Cancels the calls of a method, or all calls of the component. Cancelled calls stay in the queue until they are due.</summary>
    public static void Cancel(Component owner, Delegate? method)
    {
        for (var call = owner.FirstCall; call != null; call = call.NextOfOwner)
            if (method == null || call.Method == method)
                call.Method = null;
        Unchain(owner);
    }

    /// <summary>Removes cancelled calls, whose method is null, from the owner's linked list.</summary>
    static void Unchain(Component owner)
    {
        while (owner.FirstCall is { Method: null } gone)
            owner.FirstCall = gone.NextOfOwner;
        for (var call = owner.FirstCall; call != null; call = call.NextOfOwner)
            while (call.NextOfOwner is { Method: null } gone)
                call.NextOfOwner = gone.NextOfOwner;
    }

    public static bool IsPending(Component owner, Delegate method)
    {
        for (var call = owner.FirstCall; call != null; call = call.NextOfOwner)
            if (call.Method == method)
                return true;
        return false;
    }

    public static void RunDue()
    {
        while (Pending.TryPeek(out var call, out var place) && call.Due <= Time.Now)
        {
            Pending.Dequeue();
            if (call.NotBefore > Time.FrameCount && call.Method != null)
                TooEarly.Add((call, place));
            else
                Run(call);
        }
        foreach (var (call, place) in TooEarly)
            Pending.Enqueue(call, place);
        TooEarly.Clear();
    }

    static void Run(DelayedCall call)
    {
        var (owner, method) = (call.Owner!, call.Method);
        if (method != null)
        {
            if (call.Interval is { } interval)
            {
                // A repeated call that fell behind catches up, so that a clock built on it stays accurate.
                call.Due += interval;
                if (interval <= 0)
                    call.NotBefore = Time.FrameCount + 1;
                Pending.Enqueue(call, (call.Due, order++));
            }
            else
            {
                call.Method = null;
                Unchain(owner);
            }

            try
            {
                call.Run(owner, method);
            }
            catch (Exception error)
            {
                Loop.Report(owner, error);
            }
            if (call.Interval != null)
                return;
        }
        (call.Owner, call.Method, call.NextOfOwner) = (null, null, null);
        Spare.Push(call);
    }

    public static void Reset() => Pending.Clear();
}
