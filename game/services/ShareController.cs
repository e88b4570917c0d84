using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Creates invitations to the game, and counts how many players have accepted them.</summary>
public sealed class ShareController : Component
{
    const string CountKey = "ShareRewardCount";

    public static ShareController? Instance { get => field.OrNone(); private set; }

    /// <summary>How many players have accepted this player's invitations.</summary>
    public int RewardCount { get; private set; }

    protected override void Created() => Instance = this;

    /// <summary>An invitation to the player's server; null if there is no server.</summary>
    public static string? Invitation => ServerCommunicationController.Server is { } server && GameState.Instance is { } state
        ? GetInvitation(server, state.UserIdFromServer)
        : null;

    static string GetInvitation(Uri server, string userId)
    {
        var message = Texts.Get("Friends.Share.Text", Player.Instance?.PlayerNameComplete ?? "");
        return Balancing.Instance.GetInviteLandingPage() is var page && WebPage.IsPage(page) && page.All(IsHarmless)
            ? $"{message} {page}{userId}"
            : $"{message} {GetStart(GetOptions(server, userId))}";
    }

    /// <summary>Friends are used to pasting invitations into a terminal, which would run whatever follows a semicolon or a line break.</summary>
    static bool IsHarmless(char letter) => char.IsAsciiLetterOrDigit(letter) || "-._~:/?=%#".Contains(letter);

    /// <summary>Copies the invitation to the clipboard. False if there is none.</summary>
    public static bool Invite()
    {
        if (Invitation is not { } invitation)
            return false;
        Clipboard.Write(invitation);
        return true;
    }

    /// <summary>
    /// Explains how a friend starts the game on any system, depending on whether this player runs it from its sources or as a published copy. Each command
    /// has a line to itself, which is easy to copy.
    /// </summary>
    static string GetStart(string options)
    {
        var (windows, others) = Path.GetFileName(Environment.ProcessPath) is { } program && !program.StartsWith("dotnet")
            ? (@".\Skirmora.exe", "./Skirmora")
            : ("dotnet run --project desktop --", "./play");
        return Texts.Get("Friends.Share.Start", $"{windows} {options}", $"{others} {options}");
    }

    /// <summary>Leads a friend to the player's server, and tells it who has invited them.</summary>
    static string GetOptions(Uri server, string userId) =>
        $"--server {(server.Scheme == "wss" ? "wss://" : "")}{HostOf(server)}:{server.Port} --invited-by {userId}";

    /// <summary>The server's host name. For a server on this machine, its network address, because friends can't use "localhost".</summary>
    static string HostOf(Uri server) => (server.IsLoopback ? Machine.FindAddress() : null) ?? server.Host;

    /// <summary>Counts a reward for inviting friends. The caller saves the count together with the reward.</summary>
    public void IncreaseShareRewardCount() => RewardCount++;

    public JsonObject SaveValues() => SavedRecord.Save("ShareData", new() { [CountKey] = RewardCount });

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, "ShareData", stored => RewardCount = Cut.Owned(stored.Int(CountKey)));
}
