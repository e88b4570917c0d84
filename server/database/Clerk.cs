using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>
/// Runs all database queries, one after the other, on its own thread. Disks and other servers can be slow, and the battles must go on in the
/// meantime. Whoever keeps it busy waits, and the others hardly notice (<see cref="FairQueue{T}"/>).
/// </summary>
sealed class Clerk : IDisposable
{
    /// <summary>The longest that anybody waits for an answer.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly Database database;
    readonly object gate = new();
    readonly FairQueue<Question> line = new(() => Seconds);
    bool isClosed;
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

    static double Seconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Runs a query for the player who sent the request, which then waits for its turn again: a long answer is a lot of work, too.</summary>
    /// <inheritdoc cref="Ask{T}(Func{T}, string?, string)"/>
    public async Task<T> Ask<T>(Func<T> question, HttpContext context)
    {
        var caller = Caller.Of(context);
        var answer = await Ask(
            () =>
            {
                caller.ThrowIfDismissed();
                return question();
            },
            caller.Home, $"{Asker.Of(context)}");
        await caller.Turn;
        return answer;
    }

    /// <param name="home">The address of the player who wants to know; null for the server itself.</param>
    /// <exception cref="TimeoutException">There was no answer in time.</exception>
    public Task<T> Ask<T>(Func<T> question, string? home = null, string userId = "")
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        var askedAt = Stopwatch.GetTimestamp();
        Add(new(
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
            answer.SetException), home, userId);
        return answer.Task.WaitAsync(Patience);
    }

    void Add(Question question, string? home, string userId)
    {
        lock (gate)
        {
            ObjectDisposedException.ThrowIf(isClosed, this);
            line.Add(question, home, userId);
            Monitor.Pulse(gate);
        }
    }

    void Work()
    {
        while (Await() is { } first)
            Answer(first);
    }

    /// <summary>The next query; null once there won't be any more.</summary>
    Question? Await()
    {
        lock (gate)
        {
            for (; ; Monitor.Wait(gate))
            {
                if (line.TryNext(out var next))
                    return next;
                if (isClosed)
                    return null;
            }
        }
    }

    bool TryNext(out Question next)
    {
        lock (gate)
            return line.TryNext(out next);
    }

    bool IsAlone
    {
        get
        {
            lock (gate)
                return line.IsEmpty;
        }
    }

    /// <summary>Runs this query and those that wait, and delivers the answers only once the changes are on the disk.</summary>
    void Answer(Question first)
    {
        List<Question> asked = [first];
        List<Action> answers = [];
        try
        {
            if (IsAlone)
                answers.Add(first.Ask());
            else
                database.Gather(() => AskTogether(asked, answers));
        }
        catch (Exception trouble)
        {
            asked.ForEach(question => question.Refuse(trouble));
            return;
        }
        answers.ForEach(tell => tell());
    }

    bool AskTogether(List<Question> asked, List<Action> answers)
    {
        var begun = Seconds;
        answers.Add(asked[0].Ask());
        while (Seconds - begun < FairQueue<Question>.Longest && TryNext(out var next))
        {
            asked.Add(next);
            answers.Add(next.Ask());
        }
        return true;
    }

    /// <summary>Waits until all pending queries have been answered.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            Monitor.Pulse(gate);
        }
        thread.Join();
    }
}
