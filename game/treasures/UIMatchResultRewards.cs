namespace Skirmora.UI.Feedback;

/// <summary>Shows the result of a match and the rewards, counting up one number after another. Celebrates if the player has won.</summary>
/// <remarks>The player already has all rewards. Pressing the button during the counting skips to the end.</remarks>
public sealed class UIMatchResultRewards : UIFeedbackPanelBase
{
    const float JumpHeight = 46, JumpSeconds = 0.32f;

    /// <summary>How many seconds the level bar pauses while a new level's card is turned over.</summary>
    const float SecondsForCard = 1.2f;

    const float SecondsToFly = 1;

    /// <summary>The maximum number of coins that fly to the purse.</summary>
    const int MostCoins = 5;

    /// <summary>How many full-size cards fit beside the level bar. More are scaled down.</summary>
    const int MostLargeCards = 3;

    readonly Label winner = new() { Place = new(0, 274), Size = new(1000, 84), FontSize = 40, Color = Tone.Ink, IsPlain = true };
    readonly Tally place = new(Signs.Rank, "Result.Rank"), points = new(Signs.Points, "Result.Points"),
        gold = new(Signs.Gold, "Result.Gold"), xp = new(Signs.Xp, "Result.Xp");
    readonly Grid tallies = new() { Place = new(0, 98), Spacing = new(26, 0) };
    readonly LevelBar level = new();
    readonly Label levelUp = new() { Place = new(-140, -170), Size = new(430, 40), FontSize = 30, Color = Tone.Ink };
    readonly Grid cards = new() { Place = new(330, -128), Spacing = new(16, 0) };
    readonly TextButton next = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(440, 124), Confirms = true };
    readonly Image shine = new("shine") { Place = new(0, 300), Size = new(2400, 2400) };

    /// <summary>The window. It is placed a little lower, so that its ribbon doesn't cover the purses.</summary>
    readonly Panel window = new() { Place = new(0, -64), Size = new(1240, 780) };
    readonly BigFigure[] vikings = [Viking(isMirrored: false), Viking(isMirrored: true)];
    readonly Confetti confetti = new();
    readonly UIMatchResultLeaguePoints league = new() { IsShown = false };
    MatchOutcome outcome = new();
    Sequence counting;

    /// <summary>
    /// Raised whenever the level bar starts to fill: once for each new level, and once for the rest. The values are whether it reaches the next level,
    /// and after how many seconds.
    /// </summary>
    public static Signal<bool, float> OnScoreToGoldAnimationStart { get; } = new();

    /// <summary>Raised when the window closes, with the position from which the gold flies to the purse.</summary>
    public static Signal<Vector3> OnMatchResultRewardAnimationFinish { get; } = new();

    /// <summary>Raised for each new level's reward when the window closes, with the position from which it flies.</summary>
    public static Signal<ChestContent, Vector3> OnLevelUpSkillCardRewardGained { get; } = new();

    protected override Element Frame => window;

    protected override Element ComposeWindow()
    {
        next.Caption.Says("Button.Continue");
        next.OnClick = GoOn;
        foreach (var tally in (Tally[])[place, points, gold, xp])
            tallies.Children.Add(tally);
        foreach (var part in (Element[])[winner, tallies, level, levelUp, cards, next, .. vikings])
            window.Children.Add(part);
        return new() { Stretch = Vector2.One, Children = { shine, window, confetti, league } };
    }

    static BigFigure Viking(bool isMirrored) => new(isMirrored) { Anchor = Spot.Bottom, LocalScale = new(0.7f) };

    /// <summary>Makes a soldier jump for joy beside the button.</summary>
    static void Cheer(BigFigure viking, float x)
    {
        viking.StopTweens();
        viking.Place = new(x, 44);
        viking.ShowSoldier(PlayerColors.OwnColorId, "happy");
        viking.MoveTo(viking.Place + JumpHeight * Vector2.UnitY, JumpSeconds).Eased(Ease.OutQuad).ThereAndBack(Tween.Forever).After(x > 0 ? 0.4f * JumpSeconds : 0);
    }

    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not MatchOutcome match)
            return false;
        outcome = match;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        window.Title.Text = Texts.Get(outcome.Title);
        winner.Text = outcome.Winner == "" ? Texts.Get("Result.Gains") : Texts.Get("Result.Winner", outcome.Winner, outcome.WinnersPoints);
        if (outcome.Bounty > 0)
            winner.Text += $"\n{Texts.Get("Event.HeadHunter.Target", outcome.Bounty)}";
        place.IsActiveSelf = outcome.Place != null;
        foreach (var tally in (Tally[])[place, points, gold, xp])
            tally.Clear();
        PlaceLevel();
        Celebrate(isWinner: false);
        window.IsActiveSelf = !league.Open(outcome.LeaguePoints, Begin);
        if (window.IsActiveSelf)
            Begin();
    }

    /// <summary>Continues from the league's page to the result, or closes the result.</summary>
    public override void ActionBack()
    {
        if (league.IsOn)
            league.Leave();
        else
            ActionClose();
    }

    void Begin()
    {
        window.IsActiveSelf = true;
        Celebrate(outcome.Place == 1);
        counting = Count();
    }

    protected override void Deactivated()
    {
        counting.Stop();
        base.Deactivated();
    }

    /// <summary>Places the level bar, with room for the cards of new levels.</summary>
    void PlaceLevel()
    {
        foreach (var old in cards.Children.ToArray())
            old.Destroy();
        foreach (var content in outcome.LevelUps)
        {
            var card = new UICurrencySkillCard { Scale = 0.56f };
            card.InitSkillCard(content);
            card.SetState(isFold: true, isInit: true);
            cards.Children.Add(card);
        }
        var count = outcome.LevelUps.Count;
        cards.LocalScale = new(Math.Min(1, (float)MostLargeCards / Math.Max(1, count)));
        level.Place = count > 0 ? new(-150, -106) : new(66, -128);
        level.Size = new(count > 0 ? 440 : 760, 50);
        level.Show(outcome.Before);
        levelUp.IsActiveSelf = count > 0;
        levelUp.Text = Texts.Get(count == 1 ? "Result.NewLevel" : "Result.NewLevels");
    }

    void Celebrate(bool isWinner)
    {
        window.Ribbon.Picture = Pictures.Find(isWinner ? "ribbon/green" : "ribbon/red");
        (shine.IsActiveSelf, confetti.IsActiveSelf) = (isWinner, false);
        shine.StopTweens();
        if (isWinner)
        {
            confetti.Rain();
            shine.TurnTo(360, 40).Eased(Ease.Linear).Repeat();
            Cheer(vikings[0], -480);
            Cheer(vikings[1], 480);
        }
        foreach (var viking in vikings)
            viking.IsActiveSelf = isWinner;
    }

    Sequence Count()
    {
        var sequence = GoWindow.Sequence().Pause(DelayOpen);
        if (outcome.Place is { } rank)
        {
            // Only the winner's crown shines.
            place.IconAlpha = rank == 1 ? 1 : 0.45f;
            sequence.Then(place.Count(rank));
        }
        return sequence
            .Then(points.Count(outcome.Points))
            .Then(gold.Count(outcome.Gold))
            .Then(xp.Count(outcome.Xp))
            .Then(level.Rise(outcome.Before, outcome.After, TellRise, TurnCard, SecondsForCard));
    }

    static void TellRise(bool hasLevelUp) => OnScoreToGoldAnimationStart.Raise(hasLevelUp, hasLevelUp ? LevelBar.FillSeconds : 0);

    void TurnCard(int number) => cards.Children.ElementAtOrDefault(number)?.Get<UICurrencySkillCard>()?.FlipOpenCard();

    void GoOn()
    {
        if (!counting.IsOver)
            counting.Complete();
        else
            ActionClose();
    }

    /// <summary>Closes the window, and makes the rewards fly to the purses and buttons for them.</summary>
    public override void ActionClose()
    {
        UIPathTween.Throw(gold, RewardType.Gold, Math.Min(outcome.Gold, MostCoins));
        OnMatchResultRewardAnimationFinish.Raise(gold.Position);
        foreach (var child in cards.Children)
            if (child.Get<UICurrencySkillCard>() is { CurrentChestContent: { } content } card)
            {
                UISkillCardSlotRewardAnimation.Throw(card, content.Type, SecondsToFly);
                OnLevelUpSkillCardRewardGained.Raise(content, card.Element.Position);
            }
        base.ActionClose();
    }
}
