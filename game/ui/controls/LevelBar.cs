namespace Skirmora.UI;

/// <summary>The player's avatar and level, with a progress bar to the next level.</summary>
sealed class LevelBar : Image
{
    public const float FillSeconds = 0.7f;

    /// <summary>The minimum fill once there is any progress, so that even the first gain is visible.</summary>
    const float LeastShare = 0.03f;

    /// <summary>The avatar, beside the left end of the bar.</summary>
    readonly UIPrestigeLevel avatar = new() { IsOwnPlayer = false, Element = { Anchor = Spot.Left, Pivot = Spot.Right, Place = new(-2, 0), LocalScale = new(0.8f) } };
    readonly Image progress = new("bar/blue") { Stretch = Vector2.One, Size = new(-9, -9) };
    readonly Caption next = new("", 28) { Stretch = Vector2.One, Size = new(-30, -4) };

    public LevelBar() : base("bar/back")
    {
        foreach (var part in (Element[])[progress, next, avatar])
            Children.Add(part);
    }

    public void Show(LevelMark mark)
    {
        avatar.SetAvatar(Avatars.Own);
        avatar.SetPrestigeLevel(mark.Prestige, mark.Level);
        progress.Fill = Seen(mark.Progress);
        ShowXp(mark);
    }

    void ShowXp(LevelMark mark)
    {
        var needed = Level.GetRequiredXpForLevel(mark.Level);
        next.Text = Phrase.Of($"{mark.Progress * needed:N0}/{needed} {Texts.Get("Result.Xp")}");
    }

    /// <summary>Animates the bar from the player's old level and progress to the new ones, level by level.</summary>
    /// <param name="begin">Called whenever the bar starts filling. True if it will reach a new level.</param>
    /// <param name="reach">Called at each new level, with 0 for the first, 1 for the second and so on.</param>
    /// <param name="pause">How many seconds to pause after each new level, so that the player sees the reward.</param>
    public Sequence Rise(LevelMark from, LevelMark to, Action<bool> begin, Action<int> reach, float pause)
    {
        var sequence = this.Sequence();
        var mark = from;
        for (var i = 0; i < to.LevelsSince(from); i++)
        {
            var (number, reached) = (i, mark = mark.Next);
            sequence.Then(() => begin(true)).Then(progress.FillTo(1, FillSeconds)).Then(() =>
            {
                avatar.StartLevelUp(reached.Prestige, reached.Level);
                progress.Fill = 0;
                ShowXp(reached);
                reach(number);
            }).Pause(pause);
        }
        return sequence.Then(() => begin(false)).Then(progress.FillTo(Seen(to.Progress), FillSeconds)).Then(() => ShowXp(to));
    }

    static float Seen(float share) => share > 0 ? Math.Max(share, LeastShare) : 0;
}
