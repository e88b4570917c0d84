namespace Skirmora.UI;

/// <summary>A row of a result: somebody's rank, face and name, and how many fields of the map are theirs.</summary>
public sealed class UIHexMapScoreItem : Row
{
    readonly Label hexTileCountText = new() { Size = new(110, 46), Align = Spot.Right, FontSize = 36, Font = Font.Title, Color = Tone.Ink };
    readonly FacebookAvatarImage facebookAvatarImage = new();

    public UIHexMapScoreItem() : base(Helpers.GetDefaultAvatar(), "")
    {
        Icon.Components.Add(facebookAvatarImage);
        End.Add(hexTileCountText);
    }

    public void Init(PlayerData playerData, int rank, int score)
    {
        Title.Text = $"{rank}. {playerData.PlayerName}";
        hexTileCountText.Text = score.ToString();
        var isOwn = playerData.PlayerID == GameState.Instance?.UserIdFromServer;
        IsOwn = isOwn;
        facebookAvatarImage.SetIsOwnAvatar(isOwn);
        facebookAvatarImage.SetFacebookID(playerData.AvatarUrl);
    }
}
