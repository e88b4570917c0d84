using System.Globalization;

namespace Skirmora;

/// <summary>Keeps the server's clock for timers and offers, and the clock of the battle.</summary>
public sealed partial class TimeController : Component, IFrame
{
    /// <summary>A lost answer leaves the date of this machine, which may be any.</summary>
    const float SecondsUntilNextTry = 20;

    /// <summary>The clock here falls behind whenever a frame takes long.</summary>
    const float SecondsBetweenLooks = 300;

    /// <summary>So long a server may take at a start to tell what it knows.</summary>
    const float SecondsForServer = 10;

    DateTime pausedAt;
    Routine? fetching;

    /// <summary>Raised with whether the server has told its time, and with the time that holds now.</summary>
    public static Signal<bool, DateTime> OnServerTimeAvailable { get; } = new();

    /// <summary>Raised once a second.</summary>
    public static Signal OnTickAction { get; } = new();

    public static TimeController? Instance { get => field.OrNone(); private set; }

    public DateTime CurrentServerUTCTime { get; private set; } = Time.Utc;

    /// <summary>A server has told its time since the start.</summary>
    public bool ServerTimeIsAvailable { get; private set; }

    /// <summary>The server's time, so that nobody gains by setting a clock forward; for developers this machine's time.</summary>
    public static DateTime GetServerOrLocalUtcTime() =>
        !DebugController.IsDebugBuild && Instance is { ServerTimeIsAvailable: true } clock ? clock.CurrentServerUTCTime : Time.Utc;

    /// <summary>For the moment when a wait began: who has set a clock back since doesn't wait longer than from now on.</summary>
    public static DateTime NoLaterThanNow(DateTime begin)
    {
        var now = GetServerOrLocalUtcTime();
        return begin < now ? begin : now;
    }

    /// <summary>The program has just started, and a server may still be found or heard.</summary>
    public static bool MayServerTell => !Multiplayer.Client.IsAlone && Time.Now < SecondsForServer;

    /// <summary>
    /// Which time holds is settled. At a start it is this machine's until a server is found: nothing may end for good by that, or be put right.
    /// </summary>
    public static bool IsTimeKnown => DebugController.IsDebugBuild || Instance is { ServerTimeIsAvailable: true } || !MayServerTell;

    protected override void Created()
    {
        Instance = this;
        UpdateServerTime();
        Hear(ServerCommunicationController.OnServerReached, UpdateServerTime);
    }

    protected override void AppPaused() => pausedAt = Time.Utc;

    protected override void AppResumed()
    {
        // No second was counted meanwhile, and the server takes a moment to answer.
        CurrentServerUTCTime += Time.Utc - pausedAt;
        UpdateServerTime();
    }

    /// <summary>Asks the server for its time at once, and now and then from here on.</summary>
    public void UpdateServerTime()
    {
        fetching?.Stop();
        fetching = Run(FetchServerTime());
        Cancel(Tick);
        CurrentServerUTCTime = CurrentServerUTCTime.AddSeconds(1);
        Every(1, Tick, firstAfter: 1);
    }

    void Tick()
    {
        OnTickAction.Raise();
        CurrentServerUTCTime = CurrentServerUTCTime.AddSeconds(1);
    }

    IEnumerator<Wait> FetchServerTime()
    {
        do
        {
            var date = "";
            if (ServerCommunicationController.Server is { } server)
            {
                var request = Web.Get(ServerCommunicationController.AddressOf(server));
                yield return Wait.For(request);
                if (request.Answer.Error != "")
                    Log.Debug($"Error Servertime: {request.Answer.Error}");
                date = request.Answer.Headers.GetValueOrDefault("date", "");
            }
            var isTold = TryReadDate(date, out var time);
            // Once known, the time goes on without an answer, also while the connection is broken.
            if (isTold || !ServerTimeIsAvailable)
                SetServerTime(isTold, isTold ? time : Time.Utc);
            yield return Wait.Seconds(isTold ? SecondsBetweenLooks : SecondsUntilNextTry);
        }
        while (ServerCommunicationController.Server != null);
    }

    void SetServerTime(bool isAvailable, DateTime time)
    {
        (ServerTimeIsAvailable, CurrentServerUTCTime) = (isAvailable, time);
        OnServerTimeAvailable.Raise(isAvailable, time);
    }

    /// <summary>Reads "Tue, 15 Nov 1994 08:12:31 GMT", the first one where several stand with commas between them.</summary>
    static bool TryReadDate(string header, out DateTime time) => DateTime.TryParseExact(
        string.Join(',', header.Split(',').Take(2)), "r", CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out time);
}
