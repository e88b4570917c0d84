using Skirmora.Rooms;
using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>A row of the score table: place, name and points in the army's colour, over a line that grows until the round is won.</summary>
public sealed class LeaderboardItemData : Image
{
    const int LongestName = 12;

    readonly Caption rankText = new("-.", 27) { Anchor = Spot.Left, Align = Spot.Right, Place = new(6, 3), Size = new(34, 36) };
    readonly Caption nameText = new("", 27) { Anchor = Spot.Left, Align = Spot.Left, Place = new(48, 3), Size = new(176, 36), IsPlain = true };
    readonly Caption scoreText = new("0", 27) { Anchor = Spot.Right, Align = Spot.Right, Place = new(-14, 3), Size = new(72, 36) };
    readonly Image progress = new() { Anchor = Spot.Bottom, Place = new(0, 4), Stretch = Vector2.UnitX, Size = new(-20, 4), Fill = 0 };

    public LeaderboardItemData(RoomPlayer player) : base("panel/tip")
    {
        Player = player;
        Size = new(310, 46);
        Children.Add(progress);
        Children.Add(rankText);
        Children.Add(nameText);
        Children.Add(scoreText);
        nameText.Text = GuiHelpers.TrimPlayerName(Helpers.GetPlayerNameWithoutId(player.Nick), LongestName);
    }

    public RoomPlayer Player { get; }
    public uint Score { get; private set; }

    public void SetPlace(int place) => rankText.Text = $"{place}.";

    /// <param name="isWhite">The armies are gone, and their colours with them.</param>
    public void SetLeaderboardItemData(PlayerScore score, bool isWhite)
    {
        Score = score.Score;
        scoreText.Text = Score.ToString();
        progress.Fill = (float)Score / Balancing.Instance.PointsNeededToWinRound;
        var army = isWhite ? null : SwarmsController.Instance?.GetSwarmGroupByID(score.SwarmGroupID);
        rankText.Color = nameText.Color = scoreText.Color = progress.Color = Brighten(army?.GroupColor ?? Color.White);
    }

    /// <summary>The same hue at full brightness, so that dark colours can be read as well.</summary>
    static Color Brighten(Color color)
    {
        var most = Math.Max(color.R, Math.Max(color.G, color.B));
        return new((byte)(color.R * 255 / most), (byte)(color.G * 255 / most), (byte)(color.B * 255 / most));
    }
}
