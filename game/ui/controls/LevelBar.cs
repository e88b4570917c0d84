namespace Skirmora.UI;

/// <summary>The player's level, and how far it is to the next one.</summary>
sealed class LevelBar : Image
{
    /// <summary>The least share that is drawn, so that even the first gain is seen.</summary>
    const float LeastShare = 0.03f;

    readonly Caption level = new("", 44) { Size = new(76, 50) };
    readonly Image badge;

    /// <summary>It begins beside the badge.</summary>
    readonly Image progress = new("bar/blue") { Stretch = Vector2.One, Size = new(-55, -9), Place = new(23, 0) };
    int shownLevel;

    public LevelBar() : base("bar/back")
    {
        badge = new("level") { Anchor = Spot.Left, Pivot = Spot.Middle, Size = new(112, 112), Children = { level } };
        Children.Add(progress);
        Children.Add(badge);
    }

    public void Show(int playerLevel, float share)
    {
        shownLevel = playerLevel;
        level.Text = playerLevel.ToString();
        progress.Fill = Seen(share);
    }

    /// <summary>Fills up, level by level, until it shows this level and share.</summary>
    public Sequence Rise(int playerLevel, float share)
    {
        var sequence = this.Sequence();
        for (var next = shownLevel + 1; next <= playerLevel; next++)
        {
            var reached = next;
            sequence.Then(progress.FillTo(1, 0.6f)).Then(() => LevelUp(reached));
        }
        return sequence.Then(progress.FillTo(Seen(share), 0.6f));
    }

    static float Seen(float share) => share > 0 ? Math.Max(share, LeastShare) : 0;

    void LevelUp(int reached)
    {
        Show(reached, 0);
        badge.PunchScale(0.5f, 0.5f, vibrato: 4);
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeUnlocked);
    }
}
