namespace Skirmora.UI;

/// <summary>A row of the score table: place, name and points in the army's colour, beside one of its soldiers.</summary>
public sealed class LeaderboardItemData : Image
{
    readonly Caption rankText = new("-.", 27) { Anchor = Spot.Left, Align = Spot.Right, Place = new(6, 2), Size = new(34, 36) };
    readonly Image soldier = new() { Anchor = Spot.Left, Place = new(42, 2), Size = new(42, 42), IsActiveSelf = false };
    readonly Caption nameText = new("", 27) { Anchor = Spot.Left, Align = Spot.Left, Place = new(86, 2), Size = new(170, 36), IsPlain = true };
    readonly Caption scoreText = new("0", 27) { Anchor = Spot.Right, Align = Spot.Right, Place = new(-14, 2), Size = new(72, 36) };

    int place;
    string nick = "";

    public LeaderboardItemData(RoomPlayer player) : base(IsOwn(player) ? "panel/night" : "panel/tip")
    {
        Player = player;
        Size = new(346, 46);
        Children.Add(rankText);
        Children.Add(soldier);
        Children.Add(nameText);
        Children.Add(scoreText);
        // The player's own row is created before the army, so it can't get its soldier from there yet.
        if (IsOwnPlayer)
            ShowSoldier(PlayerColors.SoldierOf(PlayerColors.OwnColorId));
    }

    public RoomPlayer Player { get; }

    /// <summary>The player's user id, or the bot's name.</summary>
    [Unused] public string PlayerId => Player.UserId == "" ? Player.Nick : Player.UserId;

    public bool IsOwnPlayer => IsOwn(Player);
    public uint Score { get; private set; }

    static bool IsOwn(RoomPlayer player) => player == Multiplayer.Client.LocalPlayer;

    public void SetPlace(int place)
    {
        if (place != this.place)
            rankText.Text = Phrase.Of($"{this.place = place}.");
    }

    public void SetLeaderboardItemData(PlayerScore score)
    {
        // The player's own row is kept between battles, and the name may have changed.
        if (Player.Nick != nick)
            nameText.Text = GuiHelpers.WriteInList(nick = Player.Nick);
        if (score.Score != Score)
            scoreText.Text = Phrase.Of($"{Score = score.Score}");
        if (SwarmsController.Instance?.GetSwarmGroupByID(score.SwarmGroupID) is not { } army)
            return;
        ShowSoldier(army.SoldierFigure);
        rankText.Color = nameText.Color = scoreText.Color = PlayerColors.BrightColors[army.UsedColorId];
    }

    void ShowSoldier(Figure figure) => (soldier.Picture, soldier.IsActiveSelf) = (figure.Portrait, true);
}
