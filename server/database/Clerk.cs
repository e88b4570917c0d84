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

    const int MostAtOnce = 100;

    readonly Database database;
    readonly BlockingCollection<Question> questions = [];
    readonly Thread thread;

    /// <param name="Ask">Asks, and returns what tells the answer.</param>
    /// <param name="Refuse">Tells that there is none.</param>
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
                // Nobody waits for it any more, but others do.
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

    /// <summary>What was changed is told when it is on the disk.</summary>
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

    /// <summary>Whoever has asked is answered before.</summary>
    public void Dispose()
    {
        questions.CompleteAdding();
        thread.Join();
        questions.Dispose();
    }
}
