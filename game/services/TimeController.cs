using System.Globalization;

namespace Skirmora;

/// <summary>Keeps the server's time for timers and offers, and the clock of the battle.</summary>
public sealed partial class TimeController : Component, IFrame
{
    /// <summary>The pause after a lost answer, which leaves only this machine's date, and that may be wrong.</summary>
    const float SecondsUntilNextTry = 20;

    /// <summary>How often the time is corrected, because the clock here falls behind whenever a frame takes long.</summary>
    const float SecondsBetweenLooks = 300;

    /// <summary>How long a server may take to answer when the program starts.</summary>
    const float SecondsForServer = 10;

    DateTime pausedAt;
    Routine? fetching;

    /// <summary>Raised with whether the server has sent its time, and the time that counts now.</summary>
    public static Signal<bool, DateTime> OnServerTimeAvailable { get; } = new();

    /// <summary>Raised once a second.</summary>
    public static Signal OnTickAction { get; } = new();

    public static TimeController? Instance { get => field.OrNone(); private set; }

    public DateTime CurrentServerUTCTime { get; private set; } = Time.Utc;

    /// <summary>Whether a server has sent its time since the start.</summary>
    public bool ServerTimeIsAvailable { get; private set; }

    /// <summary>The server's time, so that nobody gains anything by setting the clock forward; for developers, this machine's time.</summary>
    public static DateTime GetServerOrLocalUtcTime() =>
        !DebugController.IsDebugBuild && Instance is { ServerTimeIsAvailable: true } clock ? clock.CurrentServerUTCTime : Time.Utc;

    /// <summary>
    /// Limits the start of a wait to the present, so that a player who has set back the clock since then waits no longer than from now on.
    /// </summary>
    public static DateTime NoLaterThanNow(DateTime begin)
    {
        var now = GetServerOrLocalUtcTime();
        return begin < now ? begin : now;
    }

    /// <summary>Whether the program has just started, so that a server may still be found or answer.</summary>
    public static bool MayServerTell => !Multiplayer.Client.IsAlone && Time.Now < SecondsForServer;

    /// <summary>
    /// Whether it is settled which time counts. Until a server is found, the program only knows this machine's, which may be wrong: that must not end
    /// anything for good.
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
        // No seconds were counted in the meantime, and the server takes a moment to answer.
        CurrentServerUTCTime += Time.Utc - pausedAt;
        UpdateServerTime();
    }

    /// <summary>Asks the server for its time at once, and from time to time after that.</summary>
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
            // Once known, the time continues without an answer, even while the connection is broken.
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

    /// <summary>Reads "Tue, 15 Nov 1994 08:12:31 GMT", or the first of several that are separated by commas.</summary>
    static bool TryReadDate(string header, out DateTime time) => DateTime.TryParseExact(
        string.Join(',', header.Split(',').Take(2)), "r", CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out time);
}
