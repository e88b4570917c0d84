namespace Skirmora;

// The one clock that counts for what the player owns: this machine's, as the player's first server has corrected it.
public sealed partial class TimeController
{
    /// <summary>The settings with the first server, and with how many minutes this machine's clock is behind it.</summary>
    const string FirstKey = "ClockServer", CorrectionKey = "ClockCorrection";

    /// <summary>How far the present server's clock is ahead of the player's; zero if the two agree.</summary>
    TimeSpan lead;

    static TimeSpan Correction => TimeSpan.FromMinutes(Settings.Int(CorrectionKey));

    /// <summary>
    /// The date for heroes, offers, gifts and everything else that the player owns. Players gain nothing by changing their clock, and lose nothing on a
    /// server whose clock is wrong. For developers, it is always this machine's date.
    /// </summary>
    public static DateTime GetServerOrLocalUtcTime() =>
        DebugController.IsDebugBuild ? Time.Utc
        : Instance is { ServerTimeIsAvailable: true } clock ? clock.CurrentServerUTCTime - clock.lead
        : Time.Utc + Correction;

    /// <summary>Compares the server's clock with the player's, and corrects that if this is the player's first server.</summary>
    /// <param name="ahead">How far the server's clock is ahead of this machine's.</param>
    void Compare(TimeSpan ahead)
    {
        // A machine without a battery starts in the past, so any server knows better.
        if (!IsBelievable(Time.Utc))
        {
            lead = TimeSpan.Zero;
            return;
        }
        if (MayCorrect(ahead))
        {
            Settings.SetText(FirstKey, Servers.Here.First());
            Settings.SetInt(CorrectionKey, (int)ahead.TotalMinutes);
        }
        lead = Agree(ahead, Correction) ? TimeSpan.Zero : ahead - Correction;
    }

    /// <summary>
    /// Any other server takes the first one's place if it shows that this machine's clock was right without the correction. A server on this machine
    /// can't show that, because it has the same clock.
    /// </summary>
    static bool MayCorrect(TimeSpan ahead) =>
        Settings.Text(FirstKey) is var first && (first == "" || Servers.Here.Contains(first))
        || Agree(ahead, TimeSpan.Zero) && !Agree(Correction, TimeSpan.Zero) && ServerCommunicationController.Server is { } server && !Machine.Runs(server);

    static bool Agree(TimeSpan one, TimeSpan other) => (one - other).Duration() < TimeSpan.FromHours(1);
}
