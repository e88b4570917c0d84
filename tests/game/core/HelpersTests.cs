using static Skirmora.Enums;

namespace Skirmora.Tests;

public sealed class HelpersTests : GameTest
{
    static readonly DateTime Noon = new(2024, 2, 29, 12, 0, 0);

    [Theory]
    [InlineData(15, false, 19.5f)]
    [InlineData(25, false, 38.5f)]
    [InlineData(25, true, 29)]
    [InlineData(0, true, 10)]
    public void ANumberIsCarriedToAnotherRange(float x, bool isClamped, float y)
    {
        Assert.Equal(y, Helpers.FXLinear(x, 10, 20, 10, 29, isClamped));
        Assert.Equal(39 - y, Helpers.FXLinear(x, 10, 20, 29, 10, isClamped));
    }

    [Theory]
    [InlineData(0, Direction.Up, Direction.Up)]
    [InlineData(22.4f, Direction.Up, Direction.Up)]
    [InlineData(22.5f, Direction.UpRight, Direction.Up)]
    [InlineData(40, Direction.UpRight, Direction.Right)]
    [InlineData(67.5f, Direction.Right, Direction.Right)]
    [InlineData(139.9f, Direction.DownRight, Direction.Right)]
    [InlineData(140, Direction.DownRight, Direction.Down)]
    [InlineData(180, Direction.Down, Direction.Down)]
    [InlineData(220, Direction.DownLeft, Direction.Left)]
    [InlineData(319.9f, Direction.UpLeft, Direction.Left)]
    [InlineData(320, Direction.UpLeft, Direction.Up)]
    [InlineData(337.5f, Direction.Up, Direction.Up)]
    [InlineData(360, Direction.Up, Direction.Up)]
    [InlineData(-90, Direction.Up, Direction.Up)]
    [InlineData(float.NaN, Direction.Up, Direction.Up)]
    public void AnAngleLiesInASector(float angle, Direction ofEight, Direction ofFour) =>
        Assert.Equal((ofEight, ofFour), (Helpers.GetEightDirectionFromAngle(angle), Helpers.GetFourDirectionFromAngle(angle)));

    [Fact]
    public void LinesCross()
    {
        var cross = Helpers.FindIntersection(new(0, 0), new(10, 0), new(4, -1), new(4, 5));
        Assert.Equal((true, true, new Vector2(4, 0), new(4, 0), new(4, 0)), cross);

        var beyond = Helpers.FindIntersection(new(0, 0), new(10, 0), new(12, 1), new(12, 5));
        Assert.Equal((true, false, new Vector2(12, 0), new(10, 0), new(12, 1)), beyond);

        var parallel = Helpers.FindIntersection(new(0, 0), new(10, 0), new(0, 1), new(10, 1));
        Assert.Equal((false, false, float.NaN), (parallel.LinesIntersect, parallel.SegmentsIntersect, parallel.CloseP1.X));
        Assert.False(Helpers.FindIntersection(new(0, 0), new(10, 0), new(0, 0), new(10, 0)).LinesIntersect);
    }

    [Fact]
    public void NumbersKeepTheirOrderAndStopAtTheLargest()
    {
        Assert.Equal(uint.MaxValue, Helpers.ClampToUint(4294967290, 10));
        Assert.Equal(12u, Helpers.ClampToUint(2, 10));
        Assert.Equal((int.MinValue, 0, int.MaxValue), (Helpers.ConvertUintToInt(0), Helpers.ConvertUintToInt(1u << 31), Helpers.ConvertUintToInt(uint.MaxValue)));
        Assert.Equal(-7, Helpers.ConvertUintToInt(Helpers.ConvertIntToUint(-7)));
    }

    [Fact]
    public void ThingsTurnTowardsAPoint()
    {
        var item = new SceneObject { Position = new(1, 0, 1) };
        item.LookAt2D(new(1, 0, 5));
        Assert.Equal(-90, item.Angle, 3);
        item.LookAwayFrom2D(new(1, 0, 5));
        Assert.Equal(90, item.Angle, 3);
    }

    [Theory]
    [InlineData("en", "12,450", "€1,004.99", "1.6")]
    [InlineData("fr", "12\u202F450", "1\u202F004,99 €", "1,6")]
    [InlineData("de", "12.450", "1.004,99 €", "1,6")]
    [InlineData("it", "12.450", "1.004,99 €", "1,6")]
    public void EachLanguageWritesNumbersItsOwnWay(string language, string amount, string price, string seconds)
    {
        Texts.Language = language;
        Assert.Equal((amount, price, seconds), (Phrase.Of($"{12450}"), Helpers.WritePrice(1004.99f), Helpers.WriteSeconds(1.6f)));
    }

    [Fact]
    public void MembersAreDrawnByTheirProbability()
    {
        string[] members = ["a", "b", "c"];
        var counts = new int[3];
        for (var i = 0; i < 10000; i++)
            counts[Helpers.PickRandomMemberIndexWithProbability(members, [25, 0, 75])]++;
        Assert.InRange(counts[0], 2300, 2700);
        Assert.Equal(0, counts[1]);

        Assert.Equal(-1, Helpers.PickRandomMemberIndexWithProbability(members, [50, 50]));
        Assert.Equal(-1, Helpers.PickRandomMemberIndexWithProbability(members, [50, 30, 10]));
        Assert.Contains("Sum of probabilities has to be 100!", Lines);
    }

    [Fact]
    public void AllPlayersPickTheSameMembers()
    {
        var picks = Helpers.GetIndexOfNRandomMembers(5, 5, seed: 3)!;
        Assert.Equal(picks, Helpers.GetIndexOfNRandomMembers(5, 5, seed: 3));
        Assert.Equal([0, 1, 2, 3, 4], picks.Order());
        Assert.Null(Helpers.GetIndexOfNRandomMembers(4, 5, seed: 3));
    }

    [Fact]
    public void PointsOfARingKeepOffItsMiddle()
    {
        for (var i = 0; i < 1000; i++)
            Assert.InRange(Helpers.GetRandomPointInAnnulus(10, 4).Length(), 0.3999f, 1.0001f);
    }

    [Theory]
    [InlineData(-5, "00:00")]
    [InlineData(59, "00:59")]
    [InlineData(60, "01:00")]
    [InlineData(600, "10:00")]
    [InlineData(6007, "100:07")]
    public void TheBattleClockCountsMinutes(int seconds, string text) => Assert.Equal(text, Helpers.GetBattleTimeStringFromSeconds(seconds));

    [Theory]
    [InlineData("0.00:00:59", "00:00:59", "00:59", "00:00:59", "0<size=9>m</size>\u00a059<size=9>s</size>")]
    [InlineData("0.01:02:03", "01:02:03", "02:03", "01:02:03", "1<size=9>h</size>\u00a002<size=9>m</size>")]
    [InlineData("2.05:00:09", "2:05:00:09", "00:09", "05:00:09", "2<size=9>d</size>\u00a005<size=9>h</size>")]
    public void TimersTellWhatIsLeft(string span, string whole, string minutes, string clock, string rich)
    {
        var time = TimeSpan.Parse(span);
        Assert.Equal(whole, Helpers.GetTimeStringFromTimeSpan(time));
        Assert.Equal(minutes, Helpers.GetMinutesAndSecondsStringFromTimeSpan(time));
        Assert.Equal(clock, Helpers.GetFullClockTimerFormSpawn(time));
        Assert.Equal(rich, Helpers.GetRichTextTimerFromTimeSpan(time, 9));
    }

    [Fact]
    public void DatesAreComparedAsTheirNamesSay()
    {
        Assert.True(Helpers.IsTheNextDayOrLater(Noon.AddHours(24), Noon));
        Assert.False(Helpers.IsTheNextDayOrLater(Noon, Noon.AddHours(30)));
        Assert.True(Helpers.IsTheNextDayOrLater(Noon, Noon.AddHours(50)));
        Assert.True(Helpers.IsAtLeastOneDayLater(Noon, Noon.AddHours(12)));
        Assert.False(Helpers.IsAtLeastOneDayLater(Noon, Noon.AddHours(11)));
        Assert.True(Helpers.IsAtLeastXMinutesLater(Noon, Noon.AddMinutes(30), 30));
        Assert.False(Helpers.IsAtLeastXHoursLater(Noon, Noon.AddMinutes(59), 1));
        Assert.Equal(Noon, Helpers.TimeFromUnixTimestamp(Helpers.UnixTimestampFromDateTime(Noon.AddMilliseconds(999))));
    }

    [Fact]
    public void ColoursAreWrittenInHexadecimal()
    {
        Assert.Equal(new Color(255, 128, 0), Helpers.HexToColor("#ff8000aa"));
        Assert.Equal("FF8000", Helpers.ColorToHex(new(255, 128, 0, 7)));
        Assert.Equal(new Color(0, 0, 0, 0), Helpers.HexToColor("12345"));
    }

    [Theory]
    [InlineData("a,,b,", "a|b")]
    [InlineData(",", "")]
    [InlineData("", "")]
    [InlineData("ab", "ab")]
    public void TextsAreSplit(string text, string pieces) => Assert.Equal(pieces, string.Join('|', Helpers.GetSplit(text, ',')));

    [Fact]
    public void NamesAndIdsAreShortened()
    {
        Assert.Equal("Raider", Helpers.GetPlayerNameWithoutId("Raider_42"));
        Assert.Equal("Bjoern", Helpers.GetHeroEnumName(102));
        Assert.Equal(("a234", "1234", "2ob"), (Helpers.CorrectIdForIrc("1234"), Helpers.ReturnCorrectIdForIrc("a234"), Helpers.ReturnCorrectIdForIrc("bob")));
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", Helpers.CalculateMD5Hash("abc"));
        Assert.Equal("00017862", Helpers.GetUrlHash("abc"));
    }

    [Fact]
    public void TheInstallIdStays()
    {
        var id = Helpers.GetUniqueID();
        Assert.Equal(36, id.Length);
        Assert.Equal(id, Helpers.GetUniqueID());
    }

    [Theory]
    [InlineData("de", "", true)]
    [InlineData("en", "us", true)]
    [InlineData("es", "eu", false)]
    [InlineData("it", "asia", false)]
    public void OnlinePlayDependsOnLanguageAndRegion(string language, string region, bool isOpen)
    {
        Machine.Language = language;
        Settings.SetText("BestRegion", region);
        Assert.Equal(isOpen, Helpers.CanConnectToService());
    }
}
