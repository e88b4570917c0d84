namespace Skirmora.UI;

/// <summary>A row of a result: somebody's rank, picture and name, and how many fields of the map are theirs.</summary>
public sealed class UIHexMapScoreItem : Image
{
    readonly Caption rankText = new("", 36) { Anchor = Spot.Left, Place = new(20, 2), Size = new(60, 46) };
    readonly Image avatarImage = new() { Anchor = Spot.Left, Place = new(92, 2), Size = new(60, 60) };
    readonly Caption nameText = new("", 36) { Anchor = Spot.Left, Align = Spot.Left, Place = new(172, 2), Size = new(300, 46), IsPlain = true };
    readonly Caption hexTileCountText = new("", 36) { Anchor = Spot.Right, Align = Spot.Right, Place = new(-26, 2), Size = new(110, 46) };
    readonly FacebookAvatarImage facebookAvatarImage = new();

    public UIHexMapScoreItem() : base("panel/row")
    {
        Size = new(640, 80);
        avatarImage.Components.Add(facebookAvatarImage);
        Children.Add(rankText);
        Children.Add(avatarImage);
        Children.Add(nameText);
        Children.Add(hexTileCountText);
    }

    public void Init(PlayerData playerData, int rank, int score)
    {
        rankText.Text = $"{rank}.";
        nameText.Text = playerData.PlayerName;
        hexTileCountText.Text = score.ToString();
        avatarImage.Picture = Helpers.GetDefaultAvatar();
        facebookAvatarImage.SetIsOwnAvatar(playerData.PlayerID == GameState.Instance?.UserIdFromServer);
        if (playerData.AvatarUrl is not ("" or "-1"))
            facebookAvatarImage.SetFacebookID(playerData.AvatarUrl);
    }
}
