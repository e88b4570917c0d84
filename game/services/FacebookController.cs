namespace Skirmora;

/// <summary>Knows the player's friends from the social network.</summary>
/// <remarks>To come.</remarks>
public sealed class FacebookController : Component
{
    /// <summary>Raised after a login, when the friends are known.</summary>
    public static Signal OnFriendsLoaded { get; } = new();

    public static FacebookController? Instance => null;

    public bool IsLoggedInFacebook => false;

    public void Login()
    {
    }
}
