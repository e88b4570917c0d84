using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Gives players texts that bring others into the game, and rubies for passing them on.</summary>
public sealed class ShareController : Component
{
    const string CountKey = "ShareRewardCount", PendingKey = "ShareRewardIsPending", LikedKey = "IsFacebookPageLiked", StartKey = "StartTimeForShareRewardTimer";

    DateTime startTimer;

    public static Signal OnShareRewardPendingChanged { get; } = new();

    public static ShareController? Instance { get => field.OrNone(); private set; }

    /// <summary>How many have come through the player.</summary>
    public int RewardCount { get; private set; }

    public bool IsShareRewardPending { get; private set; }

    public bool IsFacebookPageLiked { get; private set; }

    static Balancing Tuning => Balancing.Instance;

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(TimeController.OnTickAction, PayWhenDue);

    /// <summary>Copies a text with its link, for the player to paste wherever friends read it.</summary>
    public static void NativeShare(string message, string shareLink) => Clipboard.Write($"{message} {shareLink}");

    /// <summary>How others come to the player's server; none without one.</summary>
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

    /// <summary>Copies the invitation. False without one.</summary>
    public static bool Invite()
    {
        if (Invitation is not var (message, link))
            return false;
        NativeShare(message, link);
        return true;
    }

    /// <summary>How a friend's game finds the player's server, and says who has sent the friend.</summary>
    public static string GetLink(Uri server, string userId) =>
        $"./play --server {(server.Scheme == "wss" ? "wss://" : "")}{HostOf(server)}:{server.Port} --invited-by {userId}";

    /// <summary>Friends don't find a server on the player's own machine by the name that it has there.</summary>
    static string HostOf(Uri server) => (server.IsLoopback ? Machine.FindAddress() : null) ?? server.Host;

    /// <summary>Opens the game's page elsewhere and pays for it; false if that address is none.</summary>
    public bool FacebookLike(string page)
    {
        if (!WebPage.Open(page))
            return false;
        AddReward();
        return true;
    }

    /// <summary>Pays: the first time ever as for the liked page, whatever it is for.</summary>
    public void AddReward()
    {
        if (IsFacebookPageLiked && RewardCount >= Tuning.MaxShareRewardCount)
            return;
        Player.Instance?.AddReward(new(RewardType.Rubies, IsFacebookPageLiked ? Tuning.RubiesForShare : Tuning.RubiesForFacebookLike));
        (IsFacebookPageLiked, IsShareRewardPending) = (true, false);
        SaveController.Instance?.Save();
        OnShareRewardPendingChanged.Raise();
    }

    public void IncreaseShareRewardCount()
    {
        RewardCount++;
        SaveController.Instance?.Save();
    }

    /// <summary>The player has passed something on, which is paid some minutes later.</summary>
    public void SetRewardTimer()
    {
        if (IsShareRewardPending || RewardCount >= Tuning.MaxShareRewardCount)
            return;
        (IsShareRewardPending, startTimer) = (true, Time.Utc);
        SaveController.Instance?.Save();
        OnShareRewardPendingChanged.Raise();
    }

    /// <summary>Who has set a clock back doesn't wait for it.</summary>
    void PayWhenDue()
    {
        if (IsShareRewardPending && (Time.Utc - startTimer).TotalSeconds is var waited && (waited < 0 || waited >= Tuning.SecondsToRewardForShare))
            AddReward();
    }

    public JsonObject SaveValues() => SavedRecord.Save("ShareData", new()
    {
        [CountKey] = RewardCount,
        [PendingKey] = IsShareRewardPending,
        [LikedKey] = IsFacebookPageLiked,
        [StartKey] = $"{startTimer.Ticks}",
    });

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, "ShareData", stored =>
    {
        (RewardCount, IsShareRewardPending, IsFacebookPageLiked) = (stored.Int(CountKey), stored.Bool(PendingKey), stored.Bool(LikedKey));
        startTimer = new(Math.Clamp(stored.Long(StartKey), 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    });
}
