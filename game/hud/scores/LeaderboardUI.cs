namespace Skirmora.UI;

/// <summary>Shows the score table. It is updated during a match; the final result doesn't change once it is shown.</summary>
public sealed class LeaderboardUI : Widget
{
    /// <summary>The status of a player who has left the match.</summary>
    const byte StatusOfLeavers = 3;

    const int LeadersShown = 3;

    readonly Grid content;
    readonly Caption signText = new("-", 40) { Place = new(0, 4) };
    readonly Button sign;
    readonly bool isFinalResult;

    /// <summary>The rows in their current order, and in the order before the last change.</summary>
    List<LeaderboardItemData> leaderboardItems = [], formerItems = [];
    bool showAllPlayers = true;

    public LeaderboardUI(bool isFinalResult = false)
    {
        this.isFinalResult = isFinalResult;
        var side = isFinalResult ? Spot.Top : Spot.TopLeft;
        content = new() { Anchor = side, Align = side, Columns = isFinalResult ? 2 : 1, Spacing = new(12, 4) };
        sign = new("round/grey")
        {
            Anchor = Spot.TopLeft,
            Place = new(350, 2),
            Size = new(50, 50),
            IsActiveSelf = false,
            OnClick = ActionOnSignClick,
            Components = { new BattleSign(SignRank.Panel) },
            Children = { signText },
        };
    }

    /// <summary>The most recently shown score table.</summary>
    public static LeaderboardUI? Instance { get => field.OrNone(); private set; }

    protected override Element Compose() => new("scores") { Children = { content, sign } };

    protected override void Created()
    {
        if (!isFinalResult)
            HearWhenOn(LeaderboardController.OnLeaderboardChanged, HandleOnLeaderboardChanged);
    }

    protected override void Activated()
    {
        Instance = this;
        if (isFinalResult)
            Clear();
        if (LeaderboardController.Instance is { } scores)
            HandleOnLeaderboardChanged(scores.GetCurrentLeaderboard());
    }

    void Clear()
    {
        Helpers.ClearSlot(content);
        leaderboardItems.Clear();
    }

    internal void HandleOnLeaderboardChanged(Dictionary<RoomPlayer, PlayerScore> leaderboard)
    {
        foreach (var row in leaderboardItems)
            if (!leaderboard.TryGetValue(row.Player, out var score) || !IsListed(score))
                row.Destroy();
        (leaderboardItems, formerItems) = (formerItems, leaderboardItems);
        leaderboardItems.Clear();
        foreach (var (player, score) in leaderboard)
            if (IsListed(score))
                Insert(player, score);
        for (var i = 0; i < leaderboardItems.Count; i++)
        {
            leaderboardItems[i].SetPlace(i + 1);
            leaderboardItems[i].SiblingIndex = i;
        }
        sign.IsActiveSelf = !isFinalResult && leaderboardItems.Count > 0;
        SetItemVisibility();
    }

    bool IsListed(PlayerScore score) => isFinalResult ? score.Status != StatusOfLeavers : score.Status == 0;

    /// <summary>Inserts a row by its score. If scores are equal, the earlier row in the table ranks higher, as everywhere in the game.</summary>
    void Insert(RoomPlayer player, PlayerScore score)
    {
        var row = FindFormer(player);
        if (row == null)
            content.Children.Add(row = new(player));
        row.SetLeaderboardItemData(score);
        var place = leaderboardItems.Count;
        while (place > 0 && leaderboardItems[place - 1].Score < score.Score)
            place--;
        leaderboardItems.Insert(place, row);
    }

    LeaderboardItemData? FindFormer(RoomPlayer player)
    {
        foreach (var row in formerItems)
            if (row.Player == player)
                return row;
        return null;
    }

    /// <summary>Shows the leaders, and the player's own row below them if the player isn't one of them.</summary>
    void SetItemVisibility()
    {
        var leaders = isFinalResult ? leaderboardItems.Count : showAllPlayers ? LeadersShown : 1;
        for (var i = 0; i < leaderboardItems.Count; i++)
            leaderboardItems[i].IsActiveSelf = i < leaders || leaderboardItems[i].IsOwnPlayer;
    }

    public void ActionOnSignClick()
    {
        showAllPlayers = !showAllPlayers;
        signText.Text = showAllPlayers ? "-" : "+";
        SetItemVisibility();
    }

    /// <summary>The place of a player or bot, from 1. Anyone who isn't in the list gets the last place.</summary>
    [Unused]
    public int GetPlayerRank(string playerId) =>
        leaderboardItems.FindIndex(row => row.PlayerId == playerId) is >= 0 and var row ? row + 1 : leaderboardItems.Count;
}
