using System.Collections.Concurrent;
using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>
/// Runs all database queries, one after the other, on its own thread. Disks and other servers can be slow, and the battles must go on in the
/// meantime.
/// </summary>
sealed class Clerk : IDisposable
{
    /// <summary>The longest that anybody waits for an answer.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    const int MostAtOnce = 100;

    readonly Database database;
    readonly BlockingCollection<Question> questions = [];
    readonly Thread thread;

    /// <param name="Ask">Runs the query, and returns an action that delivers the answer.</param>
    /// <param name="Refuse">Makes the caller's task fail with this exception.</param>
    readonly record struct Question(Func<Action> Ask, Action<Exception> Refuse);

    public Clerk(Database database)
    {
        this.database = database;
        thread = new(Work) { IsBackground = true, Name = nameof(Clerk) };
        thread.Start();
    }

    /// <exception cref="TimeoutException">There was no answer in time.</exception>
    public Task<T> Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        var askedAt = Stopwatch.GetTimestamp();
        questions.Add(new(
            () =>
            {
                // The caller has stopped waiting, so skip this query: others are still waiting for theirs.
                if (Stopwatch.GetElapsedTime(askedAt) > Patience)
                    return () => { };
                try
                {
                    var result = question();
                    return () => answer.SetResult(result);
                }
                catch (Exception trouble)
                {
                    return () => answer.SetException(trouble);
                }
            },
            answer.SetException));
        return answer.Task.WaitAsync(Patience);
    }

    void Work()
    {
        foreach (var first in questions.GetConsumingEnumerable())
        {
            List<Question> waiting = [first];
            while (waiting.Count < MostAtOnce && questions.TryTake(out var next))
                waiting.Add(next);
            Answer(waiting);
        }
    }

    /// <summary>Runs the queries, and delivers the answers only once the changes are on the disk.</summary>
    void Answer(List<Question> all)
    {
        List<Action> answers;
        try
        {
            answers = all is [var one] ? [one.Ask()] : database.Gather(() => all.ConvertAll(question => question.Ask()));
        }
        catch (Exception trouble)
        {
            all.ForEach(question => question.Refuse(trouble));
            return;
        }
        answers.ForEach(tell => tell());
    }

    /// <summary>Waits until all pending queries have been answered.</summary>
    public void Dispose()
    {
        questions.CompleteAdding();
        thread.Join();
        questions.Dispose();
    }
}
