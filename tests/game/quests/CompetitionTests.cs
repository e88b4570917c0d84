namespace Skirmora.Tests;

public sealed class CompetitionTests : PlayerTest
{
    static readonly DateTime Noon = new(2031, 5, 12, 12, 0, 0, DateTimeKind.Utc);

    readonly List<string> entries = [];
    DateTime now = Noon;
    int code = 200;

    static CompetitionController Competition => CompetitionController.Instance!;
    static GuiEnterCompetition Panel => UIFeedbackController.Instance!.Find<GuiEnterCompetition>();

    /// <summary>
    /// Starts the game and connects it to a server that reports the time. A competition, usually to collect 100 gold, runs from 11:00 to 15:00.
    /// </summary>
    void Begin(PlayerStatsType type = PlayerStatsType.TotalCollectedGold, uint goal = 100)
    {
        Boot();
        Time.UtcClock = () => now;
        Pass(0.6);
        var tuning = Balancing.Instance;
        (tuning.CompetitionType, tuning.CompetitionTarget) = (type, goal);
        tuning.CompetitionStartUnixTimestamp = Helpers.UnixTimestampFromDateTime(Noon.AddHours(-1));
        tuning.CompetitionEndUnixTimestamp = Helpers.UnixTimestampFromDateTime(Noon.AddHours(3));
        Reach((request, form) =>
        {
            if (request == "POST competitions")
                entries.Add(string.Join(' ', form.Select(field => $"{field.Key}={field.Single()}")));
            return new(request == "POST competitions" ? code : 200, """{"status":200,"data":{"user":{"multiplayer_id":"1050","name":"OLE_1050"}}}""")
            {
                Headers = new Dictionary<string, string> { ["date"] = now.ToString("r") },
            };
        });
        Pass(2);
    }

    static void Collect(uint gold) => PlayerStats.Instance!.AddCollectedGold(gold);

    [Fact]
    public void WhatCountsBeginsWithTheCompetitionAndOutlivesARestartUntilTheServerHasTheResult()
    {
        Begin();
        Assert.Equal((PlayerStatsType.TotalCollectedGold, 0u), (Competition.CurrentCompetitionType, Competition.Progress));
        Collect(99);
        Pass(1.5);
        Assert.False(Competition.IsReached);
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.EnterCompetition);
        Pass(0.5);
        Assert.Contains(Seen<Label>(Panel.Element), label => label.Text.Split(' ', '.') is var words && words.Contains("100") && words.Contains("1"));
        App.Quit();

        now = now.AddMinutes(30);
        Begin();
        Assert.Equal(99u, Competition.Progress);
        Collect(1);
        Pass(1.5);
        Assert.True(Competition.IsReached);
        var took = (int)Competition.TimeTaken.TotalMinutes;
        Assert.InRange(took, 30, 31);
        now = now.AddMinutes(60);

        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.EnterCompetition);
        Pass(0.5);
        var fields = Seen<TextField>(Panel.Element);
        fields[0].Text = "ole@example.org";
        fields[1].Text = "vikings";
        code = 400;
        Panel.ActionSend();
        Pass(0.5);
        Assert.Equal((1, false), (entries.Count, Competition.HasEntered));
        code = 200;
        Panel.ActionSend();
        Pass(0.5);
        Assert.True(Competition.HasEntered);
        Assert.Equal($"competition={Balancing.Instance.CompetitionStartUnixTimestamp} email=ole@example.org type=#vikings value=100 minutes={took}", entries[^1]);

        App.Quit();
        Assert.DoesNotContain(Directory.GetFiles(Folder, "*.json", SearchOption.AllDirectories), file => File.ReadAllText(file).Contains("example.org"));
        Assert.DoesNotContain(Lines, line => line.Contains("example.org"));
    }

    /// <summary>Title, progress and goal don't fit into one line beside the button that opens the competition.</summary>
    [Fact]
    public void ThePlayersProgressStandsBelowTheStatisticsTitle()
    {
        Begin();
        var list = new GuiPlayerStatsList { Element = { Size = new(1400, 900) } };
        Scenes.Current.Add(new Canvas { Children = { list } });
        var row = Seen<GuiPlayerStatsEntry>(list.Element)[0];
        Assert.Equal(("Gold collected", "0 / 100"), (row.Title.Text, row.Text.Text));
        Assert.DoesNotContain(row.End, part => part is Label);
    }

    /// <summary>The goal needs room, too. Otherwise, the letters would shrink until nobody can read them.</summary>
    [Theory]
    [InlineData(500_000, "12.34 / 500 km")]
    [InlineData(2_500_500, "12.34 / 2,500.5 km")]
    [InlineData(900, "12,340 / 900 m")]
    public void TheMainScreensNumberStaysLegibleWhenACompetitionBegins(uint goal, string text)
    {
        Begin(PlayerStatsType.TotalDistance, goal);
        PlayerStats.Instance!.LoadValues(new() { ["BattleCount"] = 3, ["TotalDistanceWalked"] = 12340 });
        var end = Balancing.Instance.CompetitionEndUnixTimestamp;
        Balancing.Instance.CompetitionEndUnixTimestamp = 0;
        Pass(1.5);
        var stats = new UIStatsMainMenu();
        Scenes.Current.Add(new Canvas { Children = { stats } });
        App.Frame();
        Assert.Equal(2, Seen<Caption>(stats.Element).Count);
        Balancing.Instance.CompetitionEndUnixTimestamp = end;
        Pass(1.5);
        var number = Assert.Single(Seen<Caption>(stats.Element));
        Assert.Equal(text, number.Text);
        Assert.InRange(number.Width, 1, number.Extent.X);
    }

    [Fact]
    public void ItEndsWithItsTimeAndASmallerStatisticCountsAsNothing()
    {
        Begin();
        Collect(50);
        SaveController.Instance!.Save();
        Competition.LoadValues(new() { ["CompetitionStartedValue"] = 4_000_000_000, ["CompetitionStartedTicks"] = $"{now.Ticks}" });
        Assert.Equal((0u, false), (Competition.Progress, Competition.IsReached));
        Balancing.Instance.CompetitionType = PlayerStatsType.TotalPlaytime;
        Pass(1.5);
        Assert.Equal(PlayerStatsType.None, Competition.CurrentCompetitionType);
        Balancing.Instance.CompetitionType = PlayerStatsType.TotalCollectedGold;
        Pass(1.5);
        Assert.NotEqual(PlayerStatsType.None, Competition.CurrentCompetitionType);
        Balancing.Instance.CompetitionEndUnixTimestamp = Helpers.UnixTimestampFromDateTime(now);
        Pass(1.5);
        Assert.Equal(PlayerStatsType.None, Competition.CurrentCompetitionType);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADoublePressSendsTheFormAndLeavesTheAnswerOnTheScreen(bool isByKey)
    {
        Begin();
        Collect(100);
        Pass(5);
        // Somebody greets the player, who hasn't been here for years.
        CharacterDialog.Instance!.CloseDialog();
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.EnterCompetition);
        Pass(1);
        var canvas = Panel.Element.GetInParents<Canvas>()!;
        Arrange(canvas);
        var fields = Seen<TextField>(Panel.Element);
        foreach (var (field, text) in fields.Zip(["ole@example.org", "vikings"]))
        {
            field.Focus();
            Input.Type(text);
            App.Frame();
        }
        var send = Seen<TextButton>(Panel.Element).Single();
        var pixel = canvas.ToPixel(send.PointAt(Spot.Middle));
        for (var press = 0; press < 2; press++)
        {
            if (isByKey)
            {
                Input.Press(Key.Enter);
                Input.Release(Key.Enter);
            }
            else
            {
                Input.Move(pixel);
                Input.Press(pixel);
                Input.Release(pixel);
            }
            Pass(0.15);
        }
        Assert.Equal((1, true, true), (entries.Count, Competition.HasEntered, Panel.IsOn));
    }
}
