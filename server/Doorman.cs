using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Skirmora.Server;

/// <summary>
/// Lets one <see cref="Caller"/> at a time go on: whoever is next in the <see cref="FairQueue{T}"/>. Otherwise, some connections on which one request follows the
/// other would keep all threads, and the battles would wait.
/// </summary>
sealed class Doorman
{
    readonly Lock gate = new();
    readonly FairQueue<Turn> line = new(() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency);
    bool isBusy;

    void Add(Turn turn, Caller caller)
    {
        lock (gate)
        {
            if (caller.IsDismissed)
                line.Add(turn, home: null, "");
            else
                line.Add(turn, caller.Home, caller.Usage);
            if (!isBusy)
                Next();
        }
    }

    /// <summary>Whoever has been dismissed is the first to go on, and so to go. Until then, all that they wanted takes up memory.</summary>
    public void SendAway(Caller caller)
    {
        lock (gate)
        {
            foreach (var turn in caller.Usage.Wishes)
                line.Add(turn, home: null, "");
        }
    }

    void Leave()
    {
        lock (gate)
            Next();
    }

    void Next()
    {
        isBusy = line.TryNext(out var next);
        // Behind everything that has arrived for the battles.
        if (isBusy)
            ThreadPool.UnsafeQueueUserWorkItem(next!, preferLocal: false);
    }

    /// <summary>To be awaited. The turn lasts until whoever has awaited it has to wait for something else.</summary>
    /// <exception cref="OperationCanceledException">The caller has been dismissed.</exception>
    public sealed class Turn(Doorman doorman, Caller caller) : ICriticalNotifyCompletion, IThreadPoolWorkItem
    {
        Action? goOn;

        public bool IsCompleted => false;

        public Turn GetAwaiter() => this;

        public void GetResult() => caller.ThrowIfDismissed();

        public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

        public void UnsafeOnCompleted(Action continuation)
        {
            goOn = continuation;
            doorman.Add(this, caller);
        }

        public void Execute()
        {
            // Whoever was sent away meanwhile is in the line twice.
            Interlocked.Exchange(ref goOn, null)?.Invoke();
            doorman.Leave();
        }
    }
}
