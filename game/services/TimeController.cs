using System.Globalization;

namespace Skirmora;

/// <summary>Provides the server's time for timers and offers, and the clock of a round.</summary>
public sealed partial class TimeController : Component, IFrame
{
    /// <summary>The pause before the next attempt if the server hasn't sent its time.</summary>
    const float SecondsUntilNextTry = 20;

    /// <summary>Seconds between two corrections of the clock, which falls behind on slow frames.</summary>
    const float SecondsBetweenLooks = 300;

    /// <summary>How long the game waits for a server's time after the program has started.</summary>
    const float SecondsForServer = 10;

    /// <summary>
    /// The range of believable times. A small computer without a battery starts in 1970, and a hostile server can tell any time. The range
    /// doesn't begin with the day of the build, because ./play would then build the game again every day.
    /// </summary>
    static readonly DateTime Earliest = new(2026, 12, 1), Latest = new(2100, 1, 1);

    DateTime pausedAt;
    Routine? fetching;

    /// <summary>Raised with whether the server has sent its time, and with the time that is now used.</summary>
    public static Signal<bool, DateTime> OnServerTimeAvailable { get; } = new();

    /// <summary>Raised once a second.</summary>
    public static Signal OnTickAction { get; } = new();

    public static TimeController? Instance { get => field.OrNone(); private set; }

    /// <summary>The server's time, for whatever belongs to the server, such as its competition. See <see cref="GetServerOrLocalUtcTime"/> for the player's.</summary>
    public DateTime CurrentServerUTCTime { get; private set; } = Time.Utc;

    /// <summary>Whether a server has sent its time since the start.</summary>
    public bool ServerTimeIsAvailable { get; private set; }

    /// <summary>
    /// Moves the start of a waiting time to now if it is in the future. Otherwise, setting back the clock would make the player wait longer.
    /// </summary>
    public static DateTime NoLaterThanNow(DateTime begin)
    {
        var now = GetServerOrLocalUtcTime();
        return begin < now ? begin : now;
    }

    /// <summary>Whether the program has only just started, and a server may still send its time.</summary>
    public static bool MayServerTell => Multiplayer.Client.Line != Line.Alone && Time.Now < SecondsForServer;

    /// <summary>
    /// Whether a server has sent its time, or the game has stopped waiting for it. Until then, nothing may expire, because this machine's clock may be
    /// wrong.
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
        // The clock stood still during the pause. Add that time at once, because the server takes a moment to answer.
        CurrentServerUTCTime += Time.Utc - pausedAt;
        UpdateServerTime();
    }

    /// <summary>Requests the server's time now and at regular intervals.</summary>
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
                // A hotel's login page has a date, too.
                if (ServerResponseData.Read(request.Answer).Code != 0)
                    date = request.Answer.Headers.GetValueOrDefault("date", "");
            }
            var isTold = TryReadDate(date, out var time);
            // Once the server's time is known, the clock keeps running even if there is no answer.
            if (isTold || !ServerTimeIsAvailable)
                SetServerTime(isTold, isTold ? time : Time.Utc);
            yield return Wait.Seconds(isTold ? SecondsBetweenLooks : SecondsUntilNextTry);
        }
        while (ServerCommunicationController.Server != null);
    }

    void SetServerTime(bool isAvailable, DateTime time)
    {
        (ServerTimeIsAvailable, CurrentServerUTCTime) = (isAvailable, time);
        if (isAvailable)
            Compare(time - Time.Utc);
        OnServerTimeAvailable.Raise(isAvailable, time);
    }

    /// <summary>
    /// Parses a date such as "Tue, 15 Nov 2033 08:12:31 GMT", or the first of several dates separated by commas. False if it can't be the present
    /// time.
    /// </summary>
    static bool TryReadDate(string header, out DateTime time) => DateTime.TryParseExact(
        string.Join(',', header.Split(',').Take(2)), "r", CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out time) && IsBelievable(time);

    static bool IsBelievable(DateTime time) => time >= Earliest && time < Latest;
}
