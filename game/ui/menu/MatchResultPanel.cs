namespace Skirmora.UI;

/// <summary>Tells the player how a match went, number by number. Who has won is celebrated.</summary>
sealed class MatchResultPanel : Element
{
    const float JumpHeight = 46, JumpSeconds = 0.32f;

    /// <summary>So many fly to the purse, whatever the gold.</summary>
    const int MostCoins = 5;

    static readonly string[] Trophies = ["icon/trophy", "icon/trophy-silver", "icon/trophy-bronze"];

    readonly Label winner = new() { Place = new(0, 220), Size = new(1000, 60), FontSize = 40, Color = Tone.Ink, IsPlain = true };
    readonly Tally place = new("icon/trophy", "Result.Rank"), points = new("star/full", "Result.Points"),
        gold = new("icon/coin", "Result.Gold"), xp = new("icon/glowing-star", "Result.Xp"), chests = new("chest/closed", "Result.Chests");
    readonly Grid tallies = new() { Place = new(0, 68), Spacing = new(26, 0) };
    readonly LevelBar level = new() { Size = new(660, 46) };
    readonly GuiMission quest = new(isResultScreen: true) { Element = { Place = new(270, -124) } };
    readonly TextButton next = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(440, 124) };

    readonly Image veil = new() { Stretch = Vector2.One, Color = Tone.Veil, Alpha = 0 };
    readonly Image shine = new("shine") { Place = new(0, 300), Size = new(2400, 2400), LocalScale = Vector3.Zero };

    /// <summary>Stands so low that its ribbon leaves room for the purses.</summary>
    readonly Panel window = new() { Place = new(0, -34), Size = new(1240, 720), LocalScale = Vector3.Zero };
    readonly Image[] vikings;
    readonly Confetti confetti = new();

    public MatchResultPanel(Action goOn)
    {
        Stretch = Vector2.One;
        next.Caption.Says("Button.Continue");
        next.OnClick = goOn;
        window.Children.Add(winner);
        foreach (var tally in (Tally[])[place, points, gold, xp, chests])
            tallies.Children.Add(tally);
        window.Children.Add(tallies);
        window.Children.Add(level);
        window.Children.Add(quest);
        window.Children.Add(next);
        vikings = [Viking("down-right", -480), Viking("down-left", 480)];
        foreach (var part in (Element[])[veil, new TallStage(1.25f) { Stretch = Vector2.One, Children = { shine, window } }, confetti])
            Children.Add(part);
    }

    /// <summary>One of the player's army, beside the button.</summary>
    Image Viking(string facing, float x)
    {
        var viking = new Image { IsFigure = true, Anchor = Spot.Bottom, Place = new(x, -12), LocalScale = new(3), IsActiveSelf = false };
        var army = PlayerColors.ColorNames[PlayerColors.OwnColorId].ToLowerInvariant();
        viking.Play(Pictures.Frames($"soldier/{army}/idle/{facing}"), Figure.FramesPerSecond).Repeat();
        window.Children.Add(viking);
        return viking;
    }

    /// <summary>The level before the match.</summary>
    public void Begin(int playerLevel, float share) => level.Show(playerLevel, share);

    /// <summary>Pops up and counts all that the match has brought, up to the level after it.</summary>
    public Sequence Present(MatchOutcome outcome, int playerLevel, float share)
    {
        window.Title.Text = Texts.Get(outcome.Title);
        winner.Text = outcome.Winner == "" ? Texts.Get("Result.Gains") : Texts.Get("Result.Winner", outcome.Winner, outcome.WinnersPoints);
        place.IsActiveSelf = outcome.Place != null;
        chests.IsActiveSelf = outcome.Chests > 0;
        tallies.LocalScale = new(outcome.Chests > 0 ? 0.86f : 1);
        var hasQuest = MissionController.Instance?.GetCurrentMission() != null;
        level.Place = new(hasQuest ? -230 : 30, -126);
        level.Size = new(hasQuest ? 430 : 660, 46);
        veil.FadeTo(1, 0.3f);
        if (outcome.Place == 1)
            Celebrate();
        var sequence = this.Sequence().Then(window.ScaleTo(1, 0.4f).Eased(Ease.OutBack));
        if (outcome.Place is { } rank)
        {
            place.Icon = Trophies.ElementAtOrDefault(rank - 1) ?? "icon/shield";
            sequence.Then(place.Count(rank));
        }
        return sequence
            .Then(points.Count(outcome.Points))
            .Then(gold.Count(outcome.Gold))
            .Then(() => UIPathTween.Throw(gold, RewardType.Gold, Math.Min(outcome.Gold, MostCoins)))
            .Then(xp.Count(outcome.Xp))
            .Then(chests.Count(outcome.Chests))
            .Then(level.Rise(playerLevel, share))
            .Then(quest.CheckOff);
    }

    void Celebrate()
    {
        window.Ribbon.Picture = Pictures.Find("ribbon/green");
        confetti.Rain();
        shine.ScaleTo(1, 0.7f).Eased(Ease.OutBack).After(0.2f);
        shine.TurnTo(360, 40).Eased(Ease.Linear).Repeat();
        for (var i = 0; i < vikings.Length; i++)
        {
            vikings[i].IsActiveSelf = true;
            vikings[i].MoveTo(vikings[i].Place + JumpHeight * Vector2.UnitY, JumpSeconds)
                .Eased(Ease.OutQuad).ThereAndBack(Tween.Forever).After(0.8f + i * 0.4f * JumpSeconds);
        }
    }
}
