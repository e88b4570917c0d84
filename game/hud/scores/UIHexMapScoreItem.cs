namespace Skirmora.UI;

/// <summary>A row of a result: a player's rank, face and name, and how many fields of the map they own. So far, only the gallery shows it.</summary>
public sealed class UIHexMapScoreItem : Row
{
    readonly InkCaption hexTileCountText = new("", 36) { Size = new(110, 46), Align = Spot.Right };
    readonly FacebookAvatarImage facebookAvatarImage = new();

    public UIHexMapScoreItem() : base(Helpers.GetDefaultAvatar(), "")
    {
        Icon.Components.Add(facebookAvatarImage);
        End.Add(hexTileCountText);
    }

    public void Init(PlayerData playerData, int rank, int score)
    {
        Title.Text = $"{rank}. {playerData.PlayerName}";
        hexTileCountText.Text = Phrase.Of($"{score}");
        var isOwn = playerData.PlayerID == GameState.Instance?.UserIdFromServer;
        IsOwn = isOwn;
        facebookAvatarImage.SetIsOwnAvatar(isOwn);
        facebookAvatarImage.SetFacebookID(playerData.AvatarUrl);
    }
}
