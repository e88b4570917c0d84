namespace Skirmora;

/// <summary>The player's friends.</summary>
/// <remarks>To come.</remarks>
public sealed class FriendsController : Component
{
    public static FriendsController? Instance => null;

    public IReadOnlyList<PlayerData> GetFriends() => [];

    /// <summary>Takes over what is newly known of somebody, if that is a friend.</summary>
    public void UpdateFriend(PlayerData playerData)
    {
    }
}
