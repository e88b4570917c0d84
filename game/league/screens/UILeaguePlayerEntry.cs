namespace Skirmora.UI;

/// <summary>One of the best of a team, or the player.</summary>
sealed class UILeaguePlayerEntry : Image
{
    public const float Height = 58;

    public UILeaguePlayerEntry(LeaguePlayer player, bool isOwn, float width) : base(isOwn ? "panel/row-own" : "panel/row")
    {
        Size = new(width, Height);
        Children.Add(new Caption($"{player.Rank}.", 32) { Anchor = Spot.Left, Place = new(12, 1), Size = new(70, 44) });
        Children.Add(new Label(player.PlayerName) { Anchor = Spot.Left, Place = new(92, 1), Size = new(width - 300, 44), Align = Spot.Left, FontSize = 32, Font = Font.Title, Color = Tone.Ink, IsPlain = true });
        Children.Add(new Caption(LeagueTexts.Number(player.Score), 32) { Anchor = Spot.Right, Place = new(-18, 1), Size = new(180, 44), Align = Spot.Right });
    }
}
