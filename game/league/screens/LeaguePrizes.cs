namespace Skirmora.UI;

/// <summary>What there is to win, by rank.</summary>
sealed class LeaguePrizes : Widget
{
    readonly Label who = new() { Anchor = Spot.Left, Place = new(24, 0), Size = new(500, 70), Align = Spot.Left, FontSize = 28, Color = Tone.Ink, Wraps = true };
    readonly Grid line = new() { Anchor = Spot.Right, Place = new(-20, 0), Size = new(850, 70), Align = Spot.Right, Spacing = new(16, 0) };

    protected override Element Compose() => new Image("panel/row") { Anchor = Spot.Bottom, Size = new(1400, 80), Children = { who, line } };

    protected override void Activated()
    {
        Hear(LeagueController.OnLeagueTeamsUpdated, Show);
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show()
    {
        Helpers.ClearSlot(line);
        who.Text = Texts.Get(LeagueTexts.Key("Prizes"));
        var from = 1;
        foreach (var prize in LeagueController.Prizes)
        {
            var rank = from == prize.To ? $"{from}." : Texts.Get("League.Ranks", from, prize.To);
            var width = rank.Length * 13 + 10;
            line.Children.Add(new Grid
            {
                Size = new(width + 150, 60),
                Spacing = new(6, 0),
                Children =
                {
                    new Label(rank) { Size = new(width, 40), FontSize = 30, Color = Tone.Ink, Align = Spot.Right },
                    new Image("icon/coin") { Size = new(42, 42) },
                    new Caption(LeagueTexts.Number(prize.Gold), 34) { Size = new(92, 44), Align = Spot.Left },
                },
            });
            from = prize.To + 1;
        }
    }
}
