namespace Skirmora.UI;

/// <summary>Tells the player how a match went, number by number.</summary>
sealed class MatchResultPanel : Panel
{
    readonly Caption winner = new("", 46) { Place = new(0, 212), Size = new(1000, 60), Color = Tone.Gold, IsPlain = true };
    readonly Tally place = new("icon/trophy", "Result.Rank"), points = new("star/full", "Result.Points"),
        gold = new("icon/coin", "Result.Gold"), xp = new("icon/glowing-star", "Result.Xp");
    readonly LevelBar level = new() { Place = new(30, -160), Size = new(760, 46) };
    readonly TextButton next = new("green") { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = new(0, 66), Size = new(440, 124) };

    public MatchResultPanel(Action goOn)
    {
        (Size, LocalScale) = (new(1240, 720), Vector3.Zero);
        next.Caption.Says("Button.Continue");
        next.OnClick = goOn;
        Children.Add(winner);
        Children.Add(new Grid { Place = new(0, 48), Spacing = new(26, 0), Children = { place, points, gold, xp } });
        Children.Add(level);
        Children.Add(next);
    }

    /// <summary>The level before the match.</summary>
    public void Begin(int playerLevel, float share) => level.Show(playerLevel, share);

    /// <summary>Pops up and counts all that the match has brought, up to the level after it.</summary>
    public Sequence Present(MatchOutcome outcome, int playerLevel, float share)
    {
        Title.Text = Texts.Get(outcome.Title);
        Ribbon.Picture = Pictures.Find(outcome.Place == 1 ? "ribbon/green" : "ribbon/red");
        winner.Text = outcome.Winner == "" ? Texts.Get("Result.Gains") : Texts.Get("Result.Winner", outcome.Winner);
        place.IsActiveSelf = outcome.Place != null;
        var sequence = this.Sequence().Then(this.ScaleTo(1, 0.4f).Eased(Ease.OutBack));
        if (outcome.Place is { } rank)
            sequence.Then(place.Count(rank));
        return sequence
            .Then(points.Count(outcome.Points))
            .Then(gold.Count(outcome.Gold))
            .Then(xp.Count(outcome.Xp))
            .Then(level.Rise(playerLevel, share));
    }
}
