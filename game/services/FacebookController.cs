using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Links several installs to the same player. No social network is involved: one machine shows a key, and the player logs in by entering it on another.
/// Friends and progress are shared.
/// </summary>
public sealed class FacebookController : Component
{
    const string LoginKey = "IsLoggedIn";
    const string RewardKey = "HasFacebookLoginReward";

    /// <summary>Raised when the server has sent the list of friends.</summary>
    public static Signal OnFriendsLoaded { get; } = new();

    /// <summary>Raised when the player has logged in or out.</summary>
    public static Signal OnLoginChanged { get; } = new();

    public static FacebookController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether this install may be one of several that belong to the same player on this server.</summary>
    public bool IsLoggedInFacebook
    {
        get => Array.Exists(Servers.KeysHere(LoginKey), static key => Settings.Bool(key));
        private set
        {
            foreach (var key in Servers.KeysHere(LoginKey))
                Settings.SetBool(key, value);
        }
    }

    /// <summary>Whether the player has got the reward for the first login, on whatever machine.</summary>
    public static bool HasReceiveLoginReward { get => Settings.Bool(RewardKey); private set => Settings.SetBool(RewardKey, value); }

    /// <summary>The reward for the first login.</summary>
    public static Reward LoginReward => Balancing.Instance.FacebookConnectOneTimeReward;

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(TimeController.OnTickAction, GiveFacebookLoginReward);

    /// <summary>Opens the page on which players create and enter keys.</summary>
    public void Login()
    {
        if (!IsLoggedInFacebook)
            MainUIController.Instance?.OpenScreen(GameScreen.Options, GameScreen.Clan);
    }

    /// <summary>Creates a key with which another machine can log in as this player. The previous key becomes invalid.</summary>
    /// <param name="tell">Called with the key, or with an empty text if that failed.</param>
    public void MakeKey(Action<string> tell) => Ask("POST", response =>
    {
        var key = response.JsonData.Text("key");
        if (key != "")
            CompleteLogin();
        tell(key);
    });

    /// <summary>Logs this install in as the player to whom the key belongs.</summary>
    /// <param name="tell">Called with whether the key is valid, or null if the server didn't answer.</param>
    public void TakeKey(string key, Action<bool?> tell) => Ask("PUT", response =>
    {
        var isTaken = BecomePlayer(response);
        if (isTaken)
        {
            // Whoever enters a key has chosen that player's name, too.
            Player.Instance?.PlayerName = Player.Instance.PlayerNameComplete;
            CompleteLogin();
        }
        tell(isTaken ? true : response.Code == 400 ? false : null);
    }, ("key", key));

    /// <summary>Makes this install a separate player again, who keeps everything except the friends.</summary>
    public void Logout() => Ask("DELETE", response =>
    {
        if (!BecomePlayer(response))
            return;
        IsLoggedInFacebook = false;
        SaveController.Instance?.EnableCloudSave(false);
        // Send the new player's name, which the server doesn't know yet.
        ServerCommunicationController.Instance?.Register("");
        OnLoginChanged.Raise();
    });

    static void Ask(string method, Action<ServerResponseData> answer, params (string, string)[] form) =>
        ServerCommunicationController.Instance?.Ask(method, "key", answer, form);

    /// <summary>Switches to the player that the server has sent, and reconnects, so that the player's id changes in the rooms, too.</summary>
    static bool BecomePlayer(ServerResponseData response)
    {
        if (response.Code != 200 || ServerCommunicationController.Server is not { } server || ServerCommunicationController.Instance is not { } client)
            return false;
        client.TakePlayer(response.JsonData.Object("user"), server);
        LeagueController.BecomeAnother();
        NetworkController.Instance?.ConnectToService(force: true);
        client.GetFriends();
        return true;
    }

    void CompleteLogin()
    {
        IsLoggedInFacebook = true;
        SaveController.Instance?.EnableCloudSave(true);
        OnLoginChanged.Raise();
    }

    /// <summary>Rewards the player for the first login, once the server has the same saved game. Before, another machine's may still show that they were.</summary>
    void GiveFacebookLoginReward()
    {
        if (HasReceiveLoginReward || !IsLoggedInFacebook || SaveController.Instance is not { SavegameLoaded: true } saves || !CloudSave.IsUpToDate)
            return;
        var reward = LoginReward;
        // Don't switch to another screen, because the player may still need to read the key.
        DailyRewardController.GiveUserReward(reward.RewardType, reward.RewardValue, autoRedirectToScreen: false, "PreOfferwall.FacebookConnect.Gift");
        HasReceiveLoginReward = true;
        saves.Save();
    }

    public static JsonObject SaveValues() => new() { [RewardKey] = HasReceiveLoginReward };

    public static void LoadValues(JsonObject? record)
    {
        if (record != null)
            HasReceiveLoginReward = record.Bool(RewardKey);
    }
}
