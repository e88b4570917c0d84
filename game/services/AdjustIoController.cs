using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Remembers who invited a new player to the game, until the server has been told.</summary>
/// <param name="inviter">The id of the player who invited this one, or empty.</param>
public sealed class AdjustIoController(string inviter) : Component
{
    const string NetworkKey = "CurrentNetworkGroup", InviterKey = "InvitedBy";

    /// <summary>Recorded for players who came to the game through an invitation. Other ways aren't tracked.</summary>
    const string Share = "Share";

    public static AdjustIoController? Instance { get => field.OrNone(); private set; }

    protected override void Created()
    {
        Instance = this;
        if (inviter != "")
            Settings.SetText(NetworkKey, Share);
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

    void Confirm()
    {
        if (inviter != "")
            ServerCommunicationController.Instance?.AcceptShareInvite(inviter, Share, () => inviter = "");
    }

    public JsonObject SaveValues() => new() { [InviterKey] = inviter };

    /// <summary>Only the server to which the player was invited knows the inviter.</summary>
    public void LoadValues(JsonObject record) => inviter = record.Text(InviterKey, inviter);
}
