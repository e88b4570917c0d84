namespace Skirmora.UI;

/// <summary>Shows a player's avatar in its image.</summary>
public sealed class FacebookAvatarImage : Component
{
    bool isOwnFacebookAvatar;
    string facebookID = "";

    protected override void Activated() => Show();

    /// <summary>Sets whether to show the local player's avatar, which is updated whenever the image appears.</summary>
    public void SetIsOwnAvatar(bool isOwn)
    {
        isOwnFacebookAvatar = isOwn;
        Show();
    }

    /// <param name="newFacebookID">The name of one of the game's avatars.</param>
    public void SetFacebookID(string newFacebookID)
    {
        facebookID = newFacebookID;
        Show();
    }

    void Show() => ((Image)Object).Picture = isOwnFacebookAvatar ? Avatars.Own : Avatars.Named(facebookID);
}
