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

    void Add(Turn turn, string home, FairQueue<Turn>.User caller)
    {
        lock (gate)
        {
            line.Add(turn, home, caller);
            if (!isBusy)
                Next();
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
    public sealed class Turn(Doorman doorman, string home, FairQueue<Turn>.User caller) : ICriticalNotifyCompletion, IThreadPoolWorkItem
    {
        Action goOn = null!;

        public bool IsCompleted => false;

        public Turn GetAwaiter() => this;

        public void GetResult()
        {
        }

        public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

        public void UnsafeOnCompleted(Action continuation)
        {
            goOn = continuation;
            doorman.Add(this, home, caller);
        }

        public void Execute()
        {
            goOn();
            doorman.Leave();
        }
    }
}
