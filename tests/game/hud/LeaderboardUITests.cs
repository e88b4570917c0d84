namespace Skirmora.Tests;

public class LeaderboardUITests : HudTest
{
    readonly Dictionary<RoomPlayer, PlayerScore> table = [];

    void Add(string name, uint score, byte status = 0) =>
        table.Add(new(table.Count + 1, $"id of {name}", name), new(score, 0, 0, status, table.Count + 1, false));

    static void Tell(Dictionary<RoomPlayer, PlayerScore> table) =>
        LeaderboardController.OnLeaderboardChanged.Raise(table);

    Element Open()
    {
        Begin();
        var list = new LeaderboardUI();
        Show(list);
        Tell(table);
        Pass(0.1);
        return list;
    }

    [Fact]
    public void LeadersStandAboveAndTheRestIsHidden()
    {
        Add("Inga", 40);
        Add("A name of more than 12 letters", 90);
        Add("Gone", 500, status: 3);
        Add("Egil", 40);
        Add("Last", 0);
        var list = Open();
        Assert.Equal(["1.", "A name of mo...", "90", "2.", "Inga", "40", "3.", "Egil", "40", "-"], Read(list));
        Assert.Equal(4, LeaderboardUI.Instance!.GetPlayerRank("id of Last"));

        LeaderboardUI.Instance.ActionOnSignClick();
        Assert.Equal(["1.", "A name of mo...", "90", "+"], Read(list));
    }

    [Fact]
    public void ThePlayerIsSeenBelowTheLeaders()
    {
        foreach (var name in (string[])["Inga", "Egil", "Ulf", "Skadi"])
            Add(name, 40);
        var list = Open();
        table.Add(Multiplayer.Client.LocalPlayer, new(7, 0, 0, 0, 1, false));
        Tell(table);
        Assert.Equal(["5.", "7", "-"], Read(list)[^3..]);
        LeaderboardUI.Instance!.ActionOnSignClick();
        Assert.Equal(["1.", "Inga", "40", "5.", "7", "+"], Read(list));
        Multiplayer.Client.Nick = "Ragnhild";
        Tell(table);
        Assert.Equal(["5.", "Ragnhild", "7", "+"], Read(list)[^4..]);
    }

    [Fact]
    public void RowsFollowTheTable()
    {
        Add("Inga", 40);
        Add("Egil", 30);
        var list = Open();
        table[table.Keys.Last()] = table.Values.Last() with { Score = 70 };
        Tell(table);
        Assert.Equal(["1.", "Egil", "70", "2.", "Inga", "40", "-"], Read(list));
        table.Remove(table.Keys.First());
        Tell(table);
        Pass(0.1);
        Assert.Equal(["1.", "Egil", "70", "-"], Read(list));
    }
}
