using System.Collections.Concurrent;
using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>
/// Asks the accounts, one question after the other. A disk or another server can keep that waiting, so it has a thread of its own: everybody
/// else awaits the answer, and meanwhile the battles go on.
/// </summary>
sealed class Clerk : IDisposable
{
    /// <summary>Nobody waits longer for an answer.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly BlockingCollection<Action> questions = [];
    readonly Thread thread;

    public Clerk()
    {
        thread = new(Work) { IsBackground = true, Name = nameof(Clerk) };
        thread.Start();
    }

    /// <exception cref="TimeoutException">There was no answer in time.</exception>
    public Task<T> Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        var askedAt = Stopwatch.GetTimestamp();
        questions.Add(() =>
        {
            // Nobody waits for it any more, but others do.
            if (Stopwatch.GetElapsedTime(askedAt) > Patience)
                return;
            try
            {
                answer.SetResult(question());
            }
            catch (Exception trouble)
            {
                answer.SetException(trouble);
            }
        });
        return answer.Task.WaitAsync(Patience);
    }

    void Work()
    {
        foreach (var answer in questions.GetConsumingEnumerable())
            answer();
    }

    /// <summary>Whoever has asked is answered before.</summary>
    public void Dispose()
    {
        questions.CompleteAdding();
        thread.Join();
        questions.Dispose();
    }
}
