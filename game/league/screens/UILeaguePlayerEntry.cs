namespace Skirmora.UI;

/// <summary>A player in the ranking of a team.</summary>
sealed class UILeaguePlayerEntry : Image
{
    public const float Height = 60;

    public UILeaguePlayerEntry(LeaguePlayer player, bool isOwn, float width) : base(isOwn ? "panel/row-own" : "panel/row")
    {
        Size = new(width, Height);
        Children.Add(new InkCaption(Phrase.Of($"{player.Rank}."), 32) { Anchor = Spot.Left, Place = new(10, 1), Size = new(70, 44) });
        Children.Add(new Image
        {
            Picture = isOwn ? Avatars.Own : Avatars.OfStranger(player.PlayerId),
            Anchor = Spot.Left,
            Place = new(86, 1),
            Size = new(37, 37),
            Children = { new Image { Picture = SpritePool.Instance.GetPrestigeLevelSprite(player.PrestigeLevel, player.Level).PrestigeSprite, Size = new(59, 59) } },
        });
        Children.Add(new InkCaption(player.PlayerName, 32) { Anchor = Spot.Left, Place = new(144, 1), Size = new(width - 420, 44), Align = Spot.Left, IsPlain = true });
        Children.Add(new Label(isOwn ? Texts.Get("League.You") : Texts.Get("Level.Short", player.Level)) { Anchor = Spot.Right, Place = new(-176, 1), Size = new(90, 36), Align = Spot.Left, FontSize = isOwn ? 32 : 26, Color = Tone.Ink.WithAlpha(isOwn ? 1 : 0.75f) });
        Children.Add(new InkCaption(Phrase.Of($"{player.Score}"), 32) { Anchor = Spot.Right, Place = new(-18, 1), Size = new(150, 44), Align = Spot.Right });
    }
}
