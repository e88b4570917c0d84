using Skirmora.Rooms;

namespace Skirmora.Server.Tests;

/// <summary>Who is next when many want something from the room service at once.</summary>
public class TurnsTests
{
    const double LongWork = 0.005;

    readonly List<string> served = [];
    readonly Dictionary<string, double> longestWaits = [];
    readonly Turns turns;
    double now = 1000;

    public TurnsTests() => turns = new(new RoomService(() => now), () => now);

    /// <summary>
    /// Three hundred accounts at one address keep wanting something that takes long. After a while, Bo comes from the same address, Anna from elsewhere, and
    /// the server itself has something to do, too. None of them waits for more than what is already being done.
    /// </summary>
    [Fact]
    public async Task WhoeverKeepsTheServiceBusyWaits()
    {
        var (over, next) = (new TaskCompletionSource(), now + 2);
        var end = now + 15;
        _ = turns.Take(_ =>
        {
            for (var i = 0; i < 300; i++)
                Demand($"Loki {i}");
        });
        await over.Task.WaitAsync(Patience.Limit, TestContext.Current.CancellationToken);
        Assert.Equal(["Anna", "Bo", "server"], longestWaits.Keys.Order());
        Assert.All(longestWaits.Values, wait => Assert.InRange(wait, 0, 1.5 * LongWork));

        void Demand(string loki) => turns.Take(_ =>
        {
            if (now > end)
            {
                over.TrySetResult();
                return;
            }
            // The one before wants more as soon as it has its answer.
            served.ForEach(Demand);
            served.Clear();
            served.Add(loki);
            if (now > next)
            {
                next += 0.1;
                Ask("Anna", "elsewhere");
                Ask("Bo", "school");
                Ask("server", null);
            }
            now += LongWork;
        }, "school", loki);
    }

    /// <summary>Bo has just been served. Then somebody at the same address, who hasn't been, wants a hundred things at once.</summary>
    [Fact]
    public async Task WhoeverWantsMuchAtOnceGetsItBitByBit()
    {
        void Work(RoomService _) => now += LongWork;
        await turns.Take(Work, "school", "Bo");
        Task bo = Task.CompletedTask;
        await turns.Take(_ =>
        {
            for (var i = 0; i < 100; i++)
                turns.Take(Work, "school", "Loki");
            bo = Ask("Bo", "school");
        });
        await bo.WaitAsync(Patience.Limit, TestContext.Current.CancellationToken);
        Assert.InRange(longestWaits["Bo"], 0, 2.5 * LongWork);
    }

    Task Ask(string who, string? home)
    {
        var since = now;
        return turns.Take(_ => longestWaits[who] = Math.Max(longestWaits.GetValueOrDefault(who), now - since), home, who);
    }

    [Fact]
    public async Task WhatFailsFailsForWhoeverWantedIt()
    {
        await Assert.ThrowsAsync<FormatException>(() => turns.Take(_ => throw new FormatException()));
        Assert.Equal("Players: 0, rooms: 0", await turns.Take(rooms => rooms.Status));
    }

    /// <summary>Otherwise, somebody who opens connections all the time would keep out everybody else at the same address.</summary>
    [Fact]
    public void OfThoseWhoAreNewWhoeverCameFirstIsServedFirst()
    {
        var time = 1000.0;
        var queue = new FairQueue<int>(() => time);
        List<int> served = [];
        for (var came = 0; came < 100; came++)
        {
            time += 0.001;
            queue.Add(came, "home", new FairQueue<int>.User());
            if (came % 2 == 0 && queue.TryNext(out var next))
                served.Add(next);
        }
        Assert.Equal(Enumerable.Range(0, 50), served);
    }
}
