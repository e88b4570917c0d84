namespace Skirmora.Tests;

/// <summary>Which signs in a battle make room for others.</summary>
public sealed class SignTests : HudTest
{
    static Element Put(SignRank rank, Vector2 place, float reach = 150)
    {
        var sign = BattleSign.Hold(rank, reach, new Image { Size = new(100, 40) });
        Show(new Element { Place = place, Children = { sign } });
        return sign;
    }

    static Element PutPanel(Vector2 place)
    {
        var panel = new Image { Place = place, Size = new(300, 200), Components = { new BattleSign(SignRank.Panel) } };
        Show(panel);
        return panel;
    }

    static bool IsSeen(Element sign) => sign.Get<BattleSign>()!.IsSeen;

    [Fact]
    public void WhatMattersLessGoesAsideBitByBitAndComesBack()
    {
        var prize = Put(SignRank.Prize, default);
        Pass(1);
        Assert.Equal(Vector2.Zero, prize.Place);
        var army = Put(SignRank.Army, new(0, 10));
        var farthest = 0f;
        for (var (i, before) = (0, prize.Place); i < 60; i++, before = prize.Place)
        {
            App.Frame(1 / 60f);
            farthest = Math.Max(farthest, Vector2.Distance(before, prize.Place));
        }
        Assert.InRange(farthest, 1, 12);
        Assert.True(prize.Place.Y < -30 && IsSeen(prize));
        Assert.Equal(Vector2.Zero, army.Place);
        army.Parent!.Destroy();
        Pass(0.1);
        Assert.InRange(prize.Place.Y, -30, -1);
        Pass(2);
        Assert.InRange(prize.Place.Length(), 0, 0.1f);
    }

    /// <summary>While a panel pushes it away, the army's bar lies among the soldiers.</summary>
    [Theory]
    [InlineData(1280, 720, 6)]
    [InlineData(3840, 2160, 15)]
    public void ASignComesBackEvenOnASlowMachine(int width, int height, int framesPerSecond)
    {
        Screen.Resize(width, height);
        var army = Put(SignRank.Army, default);
        Pass(1);
        var panel = PutPanel(new(0, 70));
        Pass(1);
        Assert.True(army.Place.Length() > 40 && IsSeen(army));
        panel.Destroy();
        for (var frame = 0; frame < 2 * framesPerSecond; frame++)
            App.Frame(1f / framesPerSecond);
        Screen.Resize(1280, 720);
        Assert.InRange(army.Place.Length(), 0, 5);
    }

    [Theory]
    [InlineData(SignRank.News, 50, false)]
    [InlineData(SignRank.News, 300, true)]
    [InlineData(SignRank.Prize, 300, false)]
    public void WhatFindsNoRoomNearbyHidesAndAPrizeDoesBehindAnyPanel(SignRank rank, float reach, bool isSeen)
    {
        PutPanel(default);
        var sign = Put(rank, new(0, 10), reach);
        Pass(0.5);
        Assert.Equal((isSeen, isSeen ? 1 : 0), (IsSeen(sign), sign.Alpha));
    }

    /// <summary>Signs ignore hidden armies, because making room for them would reveal where they are.</summary>
    [Fact]
    public void NobodyGivesWayToWhatIsUnseen()
    {
        var army = Put(SignRank.Army, new(0, 10));
        army.GetInParents<Canvas>()!.Alpha = 0;
        var prize = Put(SignRank.Prize, default);
        Pass(0.5);
        Assert.Equal((true, Vector2.Zero), (IsSeen(prize), prize.Place));
    }

    [Fact]
    public void ThePlayersOwnLabelStaysWhereOthersMeetIt()
    {
        Begin(bots: 2);
        for (var i = 0; i < Armies.Count; i++)
        {
            Armies[i].RequestRespawn(new(2 * i, i == 1 ? 3 : 0), legions: 1, heroID: 100, isBot: Armies[i] != Own);
            Armies[i].AiVision.DisableAi();
        }
        LookAt(Own.GetGroupCenter());
        Pass(1);
        Assert.All(Armies, army => Assert.True(army.GetSwarms()[0].Display.HasLabelInView));
        Assert.All(Armies, army => Assert.Equal(army == Own, BarOf(army).Place == Vector2.Zero));

        static Element BarOf(SwarmGroupController army) => (Element)army.GetSwarms()[0].Object.GetInChildren<SetCrown>()!.Object;
    }

    [Fact]
    public void TheContestIsSeenAlsoWhenTheControlsWereHiddenAsItBegan()
    {
        var strip = new UIInGameTopBarPanelHandler();
        var canvas = Show(strip);
        strip.Announce(new("contest/KillerKing", "KILLER KING", "Beat the most armies!"));
        Pass(0.2);
        canvas.IsActiveSelf = false;
        Pass(0.1);
        canvas.IsActiveSelf = true;
        Pass(2);
        Assert.Equal(Vector2.Zero, ((Element)strip.Element.GetInChildren<UILiveMission>(includeInactive: true)!.Object).Place);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void TheRibbonWaitsOffTheScreen(int width, int height)
    {
        Screen.Resize(width, height);
        var strip = new UIInGameTopBarPanelHandler();
        var canvas = Show(strip);
        Pass(0.1);
        strip.Element.Arrange();
        var ribbon = (Element)strip.Element.GetInChildren<UILiveMissionAnnouncer>()!.Object;
        var lowest = ribbon.Children.OfType<Element>().Append(ribbon).Max(part => canvas.ToPixel(part.PointAt(Spot.Bottom)).Y);
        Screen.Resize(1280, 720);
        Assert.True(lowest < 0, $"{lowest}");
    }
}
