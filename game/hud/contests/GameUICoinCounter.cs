namespace Skirmora.UI;

/// <summary>The player's gold, including what was earned in the match so far. The number counts up, and each gain is shown for a moment.</summary>
public sealed class GameUICoinCounter : Widget, IFrame
{
    const float CountTime = 0.5f, Delay = 0.25f, SecondsOfGain = 1.5f;

    readonly Caption textGoldValue = new("", 36) { Anchor = Spot.Right, Place = new(-14, 5), Size = new(94, 44) };
    readonly Caption textGoldAdd = new("", 34) { Anchor = Spot.Left, Pivot = Spot.Right, Align = Spot.Right, Place = new(-10, 4), Size = new(130, 40), Color = Tone.Gold, Alpha = 0 };
    long gold, shown;
    Tween? counting;

    static long Gold => CurrencyGold.Gold
        + (GameController.Instance is { } match ? (long)match.GoldCollectedInSession + match.BonusGoldCollectedInSession : 0);

    protected override Element Compose() => new Image("panel/night")
    {
        Size = new(166, 78),
        Children = { new Image(Signs.Gold) { Anchor = Spot.Left, Place = new(10, 5), Size = new(44, 44) }, textGoldValue, textGoldAdd },
    };

    protected override void Activated()
    {
        counting?.Stop();
        textGoldAdd.Alpha = 0;
        Show(gold = Gold);
    }

    void IFrame.Frame()
    {
        var now = Gold;
        if (now == gold)
            return;
        gold = now;
        counting?.Stop();
        // The gain is the difference from the amount shown, so that several heaps of gold in a row add up.
        if (now > shown)
            TellGain(now - shown);
        counting = Object.Tween(this, static widget => widget.shown, now, CountTime, Mix, static (widget, coins) => widget.Show(coins))
            .Eased(Ease.InOutSine).After(Delay);
    }

    /// <summary>Uses double, because a float would round large sums.</summary>
    static long Mix(long from, long to, float share) => (long)double.Lerp(from, to, share);

    void Show(long coins)
    {
        shown = coins;
        textGoldValue.Text = Phrase.Of($"{coins}");
    }

    void TellGain(long gain)
    {
        textGoldAdd.Text = Phrase.Of($"+{gain}");
        textGoldAdd.PopUp();
        textGoldAdd.FadeTo(0, 0.3f).After(SecondsOfGain);
    }
}
