namespace Skirmora.UI;

/// <summary>
/// Shows players' emojis, and one for each player who joins or leaves. The player's own emoji appears below their army, all others above it.
/// </summary>
public sealed class UIShowEmojis : Widget
{
    const float SecondsShown = 2, SecondsOfEnd = 1;

    /// <summary>How high above the middle of the screen emojis appear: between the player's army and the scores at the top.</summary>
    const float HeightAboveArmy = 185;

    /// <summary>The player's own emoji always appears here, below their army.</summary>
    static readonly Vector2 OwnPlace = new(0, -130 - HeightAboveArmy);

    // Each emoji gets a column and a row of its own, so that no two emojis overlap.
    readonly Area[] areaDictX = Areas((-600, -590), (-430, -420), (-260, -250), (-90, -80), (80, 90), (250, 260), (420, 430), (590, 600));
    readonly Area[] areaDictY = Areas((-50, -40), (-37, -27), (-24, -14), (-12, -2), (2, 12), (14, 24), (27, 37), (40, 50));

    static Area[] Areas(params (int From, int Below)[] bounds) => [.. bounds.Select((bound, index) => new Area(index, bound.From, bound.Below))];

    protected override Element Compose() => new("emojis") { Place = new(0, HeightAboveArmy) };

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnEmojiRequested, HandleOnEmojiRequested);
        Hear(NetworkController.OnSendEmoji, HandleOnSendEmoji);
    }

    protected override void Deactivated()
    {
        foreach (var emoji in Element.Children.ToArray())
            emoji.Destroy();
        foreach (var area in (Area[])[.. areaDictX, .. areaDictY])
            area.AlreadyInUse = false;
    }

    void HandleOnEmojiRequested(SwarmGroupController army, int emojiId) => ShowEmoji(new(emojiId, army), army.IsMine());

    void HandleOnSendEmoji(RoomPlayer player, int emojiId)
    {
        // Joining players are only shown once the battle is running, because before that everybody has just joined.
        if (TimeController.Instance is { IsGameRunning: true })
            ShowEmoji(new(emojiId, player), isOwn: false);
    }

    void ShowEmoji(EmojiFace emoji, bool isOwn)
    {
        if (isOwn)
        {
            emoji.Place = OwnPlace;
            Run(Show(emoji));
            return;
        }
        var (columns, rows) = (FindFree(areaDictX), FindFree(areaDictY));
        if (columns.Count == 0 || rows.Count == 0)
            return;
        var (x, y) = (Dice.Effects.Pick(columns), Dice.Effects.Pick(rows));
        emoji.Place = new(x.Draw(), y.Draw());
        Run(Show(emoji, x, y));
    }

    static List<Area> FindFree(Area[] areas) => [.. areas.Where(area => !area.AlreadyInUse)];

    IEnumerator<Wait> Show(EmojiFace emoji, params Area[] taken)
    {
        foreach (var area in taken)
            area.AlreadyInUse = true;
        var sign = BattleSign.Hold(SignRank.Face, reach: 400, emoji);
        Element.Children.Add(sign);
        emoji.Appear();
        yield return Wait.Seconds(SecondsShown);
        emoji.Vanish();
        yield return Wait.Seconds(SecondsOfEnd);
        sign.Destroy();
        foreach (var area in taken)
            area.AlreadyInUse = false;
    }
}
