namespace Skirmora;

/// <summary>Remembers who invited a new player to the game, until the server has been told.</summary>
/// <param name="inviter">The id of the player who invited this one, or empty.</param>
public sealed class AdjustIoController(string inviter) : Component
{
    const string NetworkKey = "CurrentNetworkGroup", InviterKey = "InvitedBy";

    /// <summary>Recorded for players who came to the game through an invitation. Other ways aren't tracked.</summary>
    const string Share = "Share";

    protected override void Created()
    {
        if (inviter == "" || Settings.Has(NetworkKey))
            return;
        Settings.SetText(NetworkKey, Share);
        Settings.SetText(InviterKey, inviter);
    }

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Report);
        Hear(ServerCommunicationController.OnPlayerRegistered, Confirm);
        Hear(ServerCommunicationController.OnPlayerUpdated, Confirm);
    }

    static void Report()
    {
        if (!Settings.Has(NetworkKey))
            return;
        AnalyticsController.Instance?.SetOnceUserProperty("AdjustIoTracker", Settings.Text(NetworkKey));
        OneSignalController.Instance?.SendTag("InstallFrom", Settings.Text(NetworkKey));
    }

    static void Confirm()
    {
        if (Settings.Text(InviterKey) is not "" and var inviter)
            ServerCommunicationController.Instance?.AcceptShareInvite(inviter, Share, () => Settings.Delete(InviterKey));
    }
}
