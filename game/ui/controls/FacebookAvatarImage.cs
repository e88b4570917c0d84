namespace Skirmora.UI;

/// <summary>Shows the picture that somebody has in the social network.</summary>
/// <remarks>To come.</remarks>
public sealed class FacebookAvatarImage : Component
{
    public void SetIsOwnAvatar(bool isOwn)
    {
    }

    public void SetFacebookID(string newFacebookID)
    {
    }
}
