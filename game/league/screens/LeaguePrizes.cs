namespace Skirmora.UI;

/// <summary>The prizes by rank. The one that the player would get now is highlighted.</summary>
sealed class LeaguePrizes : Widget
{
    const float Height = 80;

    readonly Label who = new() { Stretch = Vector2.One, Size = new(-48, -10), Place = new(0, 2), FontSize = 27, Color = Tone.Ink, Wraps = true };
    readonly Grid line = new() { Spacing = new(4, 0) };

    public LeaguePrizes() => About = new Image("panel/row") { Size = new(LeaguePage.Width, Height), Children = { who } };

    /// <summary>Says who gets the prizes. It is a part of the page, too.</summary>
    public Element About { get; }

    protected override Element Compose() => new Image("panel/row") { Size = new(LeaguePage.Width, Height), Children = { line } };

    protected override void Activated()
    {
        Hear(LeagueController.OnLeagueTeamsUpdated, Show);
        Hear(LeagueController.OnLeagueTopPlayersUpdated, Show);
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show()
    {
        Helpers.ClearSlot(line);
        who.Text = LeagueTexts.IsForSinglePlayers && LeagueController.OwnTeam is { } league
            ? Texts.Get("SinglePlayerLeague.Prizes.Own", league.TeamName)
            : Texts.Get(LeagueTexts.Key("Prizes"));
        var (from, own) = (1, LeagueController.TeamPlayerScore > 0 ? LeagueController.GetOwnRank() : 0);
        var total = 0f;
        foreach (var prize in LeagueController.Prizes)
        {
            var rank = from == prize.To ? Phrase.Of($"{from}.") : Texts.Get("League.Ranks", from, prize.To);
            var width = rank.Length * 13 + 10;
            Element place = from <= own && own <= prize.To ? new Image("panel/row-own") : new Element();
            place.Size = new(width + 166, 66);
            place.Children.Add(new Label(rank) { Anchor = Spot.Left, Place = new(8, 0), Size = new(width, 40), FontSize = 30, Color = Tone.Ink, Align = Spot.Right });
            place.Children.Add(new Image(Signs.Gold) { Anchor = Spot.Left, Place = new(width + 14, 0), Size = new(42, 42) });
            place.Children.Add(new InkCaption(Phrase.Of($"{prize.Gold}"), 34) { Anchor = Spot.Left, Place = new(width + 62, 0), Size = new(96, 44), Align = Spot.Left });
            line.Children.Add(place);
            total += place.Size.X + line.Spacing.X;
            from = prize.To + 1;
        }
        line.LocalScale = new(Math.Min(1, (LeaguePage.Width - 20) / total));
    }
}
