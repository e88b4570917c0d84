namespace Skirmora.UI;

/// <summary>Shows in the upper half of the screen the faces that players make, and who comes and goes.</summary>
public sealed class UIShowEmojis : Widget
{
    const float SecondsShown = 2, SecondsOfEnd = 1;

    /// <summary>So high above the middle, where the player's own army is, the faces find their places.</summary>
    const float HeightAboveArmy = 225;

    /// <summary>The own face always stands here.</summary>
    static readonly Vector2 OwnPlace = new(0, -80);

    // Each face takes one of either kind, so no two share a column or a row.
    readonly Area[] areaDictX = Areas((-350, -265), (-250, -165), (-150, -65), (-50, -10), (10, 50), (65, 150), (165, 250), (265, 350));
    readonly Area[] areaDictY = Areas((-100, -80), (-80, -60), (-60, -40), (-40, -20), (20, 40), (40, 60), (60, 80), (80, 100));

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

    void HandleOnEmojiRequested(SwarmGroupController army, int emojiId) => ShowEmoji(emojiId, army.GetPlayerName(), army.IsMine());

    void HandleOnSendEmoji(RoomPlayer player, int emojiId)
    {
        // Before the battle everybody has only just come.
        if (TimeController.Instance is { IsGameRunning: true })
            ShowEmoji(emojiId, player.Nick, isOwn: false);
    }

    void ShowEmoji(int emojiId, string playerName, bool isOwn)
    {
        if (isOwn)
        {
            Run(Show(new(emojiId, playerName) { Place = OwnPlace }));
            return;
        }
        var (columns, rows) = (FindFree(areaDictX), FindFree(areaDictY));
        if (columns.Count == 0 || rows.Count == 0)
            return;
        var (x, y) = (Dice.Effects.Pick(columns), Dice.Effects.Pick(rows));
        Run(Show(new(emojiId, playerName) { Place = new(x.Draw(), y.Draw()) }, x, y));
    }

    static List<Area> FindFree(Area[] areas) => [.. areas.Where(area => !area.AlreadyInUse)];

    IEnumerator<Wait> Show(EmojiFace emoji, params Area[] taken)
    {
        foreach (var area in taken)
            area.AlreadyInUse = true;
        Element.Children.Add(emoji);
        emoji.Appear();
        yield return Wait.Seconds(SecondsShown);
        emoji.Vanish();
        yield return Wait.Seconds(SecondsOfEnd);
        emoji.Destroy();
        foreach (var area in taken)
            area.AlreadyInUse = false;
    }
}
