namespace Skirmora;

/// <summary>
/// Links several installs to the same player. There is no social network: the login is a key that one machine shows and another accepts. It brings
/// friends and progress along.
/// </summary>
public sealed class FacebookController : Component
{
    const string LoginKey = "IsLoggedIn", RewardKey = "HasFacebookLoginReward";

    /// <summary>Raised whenever the server has sent the player's friends.</summary>
    public static Signal OnFriendsLoaded { get; } = new();

    /// <summary>Raised when the player has logged in or out.</summary>
    public static Signal OnLoginChanged { get; } = new();

    public static FacebookController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether this install may be one of several that belong to the same player.</summary>
    public bool IsLoggedInFacebook => Settings.Bool(LoginKey);

    public static bool HasReceiveLoginReward => Settings.Has(RewardKey);

    /// <summary>The reward for the first login.</summary>
    public static Reward LoginReward => Balancing.Instance.FacebookConnectOneTimeReward ?? new(RewardType.Gold, 1000);

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(SaveController.OnSaveGameLoaded, GiveFacebookLoginReward);

    /// <summary>Opens the page where keys are made and entered.</summary>
    public void Login()
    {
        if (!IsLoggedInFacebook)
            MainUIController.Instance?.OpenScreen(GameScreen.Options, GameScreen.Clan);
    }

    /// <summary>Makes a key by which another machine can become this player. The last key becomes invalid.</summary>
    /// <param name="tell">Called with the key, or an empty text if there is none.</param>
    public void MakeKey(Action<string> tell) => Ask("POST", response =>
    {
        var key = response.JsonData.Text("key");
        if (key != "")
            CompleteLogin();
        tell(key);
    });

    /// <summary>Makes this install the player that the key belongs to.</summary>
    /// <param name="tell">Called with whether there is such a player, or null if the server doesn't answer.</param>
    public void TakeKey(string key, Action<bool?> tell) => Ask("PUT", response =>
    {
        var isTaken = BecomePlayer(response);
        if (isTaken)
        {
            SaveController.BecomeAnother();
            CompleteLogin();
        }
        tell(isTaken ? true : response.Code == 400 ? false : null);
    }, ("key", key));

    /// <summary>Makes this install a separate player again, without friends. The player keeps everything else.</summary>
    public void Logout() => Ask("DELETE", response =>
    {
        if (!BecomePlayer(response))
            return;
        Settings.SetBool(LoginKey, false);
        SaveController.Instance?.EnableCloudSave(false);
        // The server has no name for a new player yet.
        ServerCommunicationController.Instance?.Register("");
        OnLoginChanged.Raise();
    });

    static void Ask(string method, Action<ServerResponseData> answer, params (string, string)[] form) =>
        ServerCommunicationController.Instance?.Ask(method, "key", answer, form);

    /// <summary>The server has decided who this install is from now on. Its rooms must know that, too.</summary>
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
        Settings.SetBool(LoginKey, true);
        SaveController.Instance?.EnableCloudSave(true);
        GiveFacebookLoginReward();
        OnLoginChanged.Raise();
    }

    /// <summary>Gives the player the reward for the first login, once.</summary>
    void GiveFacebookLoginReward()
    {
        if (!IsLoggedInFacebook || HasReceiveLoginReward)
            return;
        var reward = LoginReward;
        // The key that was just made must stay visible.
        DailyRewardController.GiveUserReward(reward.RewardType, reward.RewardValue, autoRedirectToScreen: false);
        Settings.SetInt(RewardKey, 1);
        SaveController.Instance?.Save();
    }
}
