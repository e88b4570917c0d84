namespace Skirmora;

/// <summary>
/// Makes several installs the same player. There is no social network: a key that one machine shows and another takes is the login. It
/// brings friends and progress along.
/// </summary>
public sealed class FacebookController : Component
{
    const string LoginKey = "IsLoggedIn", RewardKey = "HasFacebookLoginReward";

    /// <summary>Raised whenever the server has told who the player's friends are.</summary>
    public static Signal OnFriendsLoaded { get; } = new();

    /// <summary>Raised when the player has logged in or out.</summary>
    public static Signal OnLoginChanged { get; } = new();

    public static FacebookController? Instance { get => field.OrNone(); private set; }

    /// <summary>This install may be one of several that are the same player.</summary>
    public bool IsLoggedInFacebook => Settings.Bool(LoginKey);

    public static bool HasReceiveLoginReward => Settings.Has(RewardKey);

    /// <summary>What the first login brings.</summary>
    public static Reward LoginReward => Balancing.Instance.FacebookConnectOneTimeReward ?? new(RewardType.Gold, 1000);

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(SaveController.OnSaveGameLoaded, GiveFacebookLoginReward);

    /// <summary>Leads to where keys are made and taken.</summary>
    public void Login()
    {
        if (!IsLoggedInFacebook)
            MainUIController.Instance?.OpenScreen(GameScreen.Options, GameScreen.Clan);
    }

    /// <summary>Makes a key by which another machine becomes this player. The last one ends.</summary>
    /// <param name="tell">Gets the key, or an empty text when there is none.</param>
    public void MakeKey(Action<string> tell) => Ask("POST", response =>
    {
        var key = response.JsonData.Text("key");
        if (key != "")
            CompleteLogin();
        tell(key);
    });

    /// <summary>Makes this install the player to whom the key belongs.</summary>
    /// <param name="tell">Gets whether there is such a player; none when the server doesn't answer.</param>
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

    /// <summary>Makes this install a player of its own again, without friends. What the player owns stays.</summary>
    public void Logout() => Ask("DELETE", response =>
    {
        if (!BecomePlayer(response))
            return;
        Settings.SetBool(LoginKey, false);
        SaveController.Instance?.EnableCloudSave(false);
        // The server calls a new player nothing yet.
        ServerCommunicationController.Instance?.Register("");
        OnLoginChanged.Raise();
    });

    static void Ask(string method, Action<ServerResponseData> answer, params (string, string)[] form) =>
        ServerCommunicationController.Instance?.Ask(method, "key", answer, form);

    /// <summary>The server tells who this install is from now on. Its rooms must know that, too.</summary>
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

    /// <summary>Whoever logs in for the first time gets something, once.</summary>
    void GiveFacebookLoginReward()
    {
        if (!IsLoggedInFacebook || HasReceiveLoginReward)
            return;
        var reward = LoginReward;
        // The key that was just made must stay in sight.
        DailyRewardController.GiveUserReward(reward.RewardType, reward.RewardValue, autoRedirectToScreen: false);
        Settings.SetInt(RewardKey, 1);
        SaveController.Instance?.Save();
    }
}
