using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class StatsTests : PlayerTest
{
    public StatsTests()
    {
        Start();
        PlayerStats.Instance!.LoadValues(new JsonObject
        {
            ["EnemiesAnnihilated"] = 12340,
            ["TotalPlaytimeInSeconds"] = 90061,
            ["TotalDistanceWalked"] = 12340,
            ["BattleCount"] = 3,
        });
    }

    static GuiPlayerStatsList Show()
    {
        var list = new GuiPlayerStatsList { Element = { Size = new(1400, 900) } };
        Scenes.Current.Add(new Canvas { Children = { list } });
        return list;
    }

    static string[] Titles(GuiPlayerStatsList list) => [.. Seen<GuiPlayerStatsEntry>(list.Element).Select(entry => entry.Title.Text)];

    [Fact]
    public void EachStatisticIsToldInItsOwnWay()
    {
        var values = Seen<Label>(Show().Element).Select(label => label.Text).ToList();
        foreach (var value in (string[])["12,340", "1:01:01:01", "12.34 km", "3,002 kcal", "None yet"])
            Assert.Contains(value, values);
    }

    [Fact]
    public void AnOpenListFollowsTheLanguage()
    {
        var list = Show();
        OptionController.Instance!.ChangeLanguage(Texts.Languages.ToList().IndexOf("de"));
        App.Frame();
        Assert.Equal([.. Titles(list).Distinct()], Titles(list));
        Assert.Contains(Texts.Get("Stats.EnemiesAnnihilated"), Titles(list));
    }

    /// <summary>In an upright window, the rows would be tiny if two were still side by side.</summary>
    [Theory]
    [InlineData(1280, 720, 2, 1)]
    [InlineData(960, 1080, 1, 1.25)]
    [InlineData(720, 1280, 1, 1.95)]
    public void ThePageIsAsLargeAsTheWindowAllows(int width, int height, int columns, double scale)
    {
        Screen.Resize(width, height);
        var screen = new UIStatsMenu();
        Scenes.Current.Add(new Canvas { Children = { screen } });
        Pass(1);
        Arrange(screen.Element);
        var rows = Seen<GuiPlayerStatsEntry>(screen.Element);
        Screen.Resize(1280, 720);
        Assert.Equal(columns, rows.Select(static row => MathF.Round(row.Position.X)).Distinct().Count());
        Assert.InRange(rows[0].Scale.X, scale, scale + 0.15);
    }

    [Theory]
    [InlineData(0, "0 m")]
    [InlineData(999, "999 m")]
    [InlineData(1000, "1.00 km")]
    [InlineData(1234567, "1,234.57 km")]
    public void DistancesAreToldInMetresAndKilometres(uint metres, string text) => Assert.Equal(text, StatLine.TellDistance(metres));

    [Fact]
    public void TheCompetitionsStatisticLeadsAndNothingIsListedTwice()
    {
        var list = Show();
        Assert.Equal(11, Titles(list).Length);
        Balancing.Instance.CompetitionType = PlayerStatsType.TotalDistance;
        List<PlayerStatsType> wanted = [PlayerStatsType.EnemiesAnnihilated, PlayerStatsType.TotalDistance];
        for (var i = 0; i < 2; i++)
        {
            list.FillStatsTable(wanted);
            App.Frame();
            Assert.Equal(["Distance marched", "Armies beaten"], Titles(list));
        }
        Assert.Equal(2, wanted.Count);
    }

    [Fact]
    public void APictureOfTheStatisticsIsKeptAndThePlayerHearsWhere()
    {
        var screen = new UIStatsMenu();
        Scenes.Current.Add(new Canvas { Children = { screen } });
        screen.ActionShare();
        Assert.Empty(Seen<TextButton>(screen.Element));
        Screen.PictureWanted!("/home/viking/picture.png");
        Screen.PictureWanted = null;
        Assert.Single(Seen<TextButton>(screen.Element));
        Assert.Contains(Seen<Label>(screen.Element), label => label.Text == "Picture saved to /home/viking/picture.png");
    }
}
