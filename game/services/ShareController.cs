using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Gives players texts to bring others into the game, and counts how many have come.</summary>
public sealed class ShareController : Component
{
    const string CountKey = "ShareRewardCount";

    public static ShareController? Instance { get => field.OrNone(); private set; }

    /// <summary>How many players have come through this player's invitations.</summary>
    public int RewardCount { get; private set; }

    protected override void Created() => Instance = this;

    /// <summary>Copies a text with its link, for the player to paste wherever friends read it.</summary>
    public static void NativeShare(string message, string shareLink) => Clipboard.Write($"{message} {shareLink}");

    /// <summary>The invitation to the player's server; null without one.</summary>
    public static (string Message, string Link)? Invitation => ServerCommunicationController.Server is { } server && GameState.Instance is { } state
        ? GetInvitation(server, state.UserIdFromServer)
        : null;

    static (string Message, string Link) GetInvitation(Uri server, string userId)
    {
        var message = Texts.Get("Friends.Share.Text", Player.Instance?.PlayerNameComplete ?? "");
        return Balancing.Instance.GetInviteLandingPage() is var page && WebPage.IsPage(page)
            ? (message, page + userId)
            : ($"{message} {Texts.Get("Friends.Share.Start")}", GetLink(server, userId));
    }

    /// <summary>Copies the invitation. False if there is none.</summary>
    public static bool Invite()
    {
        if (Invitation is not var (message, link))
            return false;
        NativeShare(message, link);
        return true;
    }

    /// <summary>The options with which a friend's game finds the player's server, and says who invited the friend.</summary>
    public static string GetLink(Uri server, string userId) =>
        $"{Program} --server {(server.Scheme == "wss" ? "wss://" : "")}{HostOf(server)}:{server.Port} --invited-by {userId}";

    /// <summary>The friend gets the same game: its sources, or a published copy.</summary>
    static string Program => Path.GetFileName(Environment.ProcessPath) is { } name && !name.StartsWith("dotnet") ? Path.Combine(".", name) : "./play";

    /// <summary>Friends can't reach a server on the player's own machine by its local name.</summary>
    static string HostOf(Uri server) => (server.IsLoopback ? Machine.FindAddress() : null) ?? server.Host;

    public void IncreaseShareRewardCount()
    {
        RewardCount++;
        SaveController.Instance?.Save();
    }

    public JsonObject SaveValues() => SavedRecord.Save("ShareData", new() { [CountKey] = RewardCount });

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, "ShareData", stored => RewardCount = stored.Int(CountKey));
}
