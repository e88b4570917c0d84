namespace Skirmora.UI;

/// <summary>Shows the chance that the next purchase wins a bonus card. When one is won, shows that card until the next purchase.</summary>
public sealed class UITreasureSlotBonusSkillCard : UISkillCard
{
    const float CountSeconds = 0.5f, LeastToPulse = 20;

    static readonly (int Percent, float Growth, Color Color)[] Pulses =
        [(99, 1.5f, Color.Of(0x7BE04A)), (40, 1.35f, Color.Of(0xFF5A46)), (0, 1.2f, Color.Of(0xFFA52E))];

    readonly Caption percentageText = new("", 76) { Place = new(0, 30), Size = new(206, 92) };
    int oldProbability;

    public static Signal OnBonusItemProbabilityAnimationStarted { get; } = new();

    /// <summary>Whether a bonus card is shown instead of the chance.</summary>
    public bool ShowsCard { get; private set; }

    static int Probability => (int)(TreasureRoomController.BonusItemProbability * 100);

    protected override Element Compose()
    {
        Face.Back.Picture = Pictures.Find("card-back/bonus");
        Face.Back.Children.Add(percentageText);
        Face.Back.Children.Add(new Caption("", 34) { Anchor = Spot.Bottom, Place = new(0, 40), Size = new(206, 52) }.Says("Treasures.Bonus"));
        return base.Compose();
    }

    protected override void Activated()
    {
        IsPressable = false;
        Write(oldProbability = Probability);
        HideWonCard();
    }

    protected override void Deactivated() => percentageText.StopTweens();

    /// <summary>Shows the chance again instead of the last bonus card.</summary>
    public void HideWonCard()
    {
        ShowsCard = false;
        SetState(isFold: true, isInit: true);
        Pulse();
    }

    /// <summary>Counts up to the current chance, or to 100 if a card was won.</summary>
    public void CountUp(bool isWon)
    {
        var next = isWon ? 100 : Probability;
        if (next == oldProbability)
            return;
        Rest();
        OnBonusItemProbabilityAnimationStarted.Raise();
        percentageText.Tween(oldProbability, next, CountSeconds, share => Write((int)MathF.Round(share)));
        percentageText.ScaleTo(1.25f, CountSeconds / 2).ThereAndBack().OnEnd(Pulse);
        oldProbability = next;
    }

    void Write(int percent) => percentageText.Text = Helpers.WritePercent(percent);

    void Rest()
    {
        percentageText.StopTweens();
        (percentageText.LocalScale, percentageText.Color) = (Vector3.One, Color.White);
    }

    /// <summary>Makes the number pulse. The higher the chance, the more it grows.</summary>
    void Pulse()
    {
        const float seconds = 0.3f, rest = 0.8f;
        Rest();
        if (oldProbability < LeastToPulse)
            return;
        var (_, growth, color) = Array.Find(Pulses, pulse => pulse.Percent <= oldProbability);
        percentageText.Sequence()
            .At(rest, percentageText.ScaleTo(growth, seconds)).At(rest, percentageText.TintTo(color, seconds))
            .At(rest + seconds, percentageText.ScaleTo(1, seconds)).At(rest + seconds, percentageText.TintTo(Color.White, seconds))
            .Repeat();
    }

    /// <summary>Turns over to show the bonus card. The number on the back is set to the new chance.</summary>
    public void ShowTreasureSlotBonusSkillCard(ChestContent content)
    {
        ShowsCard = true;
        Face.Show(content);
        FlipOpenCard();
        Write(oldProbability = Probability);
    }
}
