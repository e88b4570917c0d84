using IndicatorType = Skirmora.UI.SwarmIndicatorController.IndicatorType;

namespace Skirmora.Tests;

/// <summary>The camera shows 120 × 60 units of the battlefield on a screen of 1920 × 960 pixels.</summary>
public class IndicatorTests : HudTest
{
    const int Id = 77;

    readonly Element screen = new() { Stretch = Vector2.One, Components = { new SwarmIndicatorController() } };

    void BeginLooking(int bots = 0)
    {
        Screen.Resize(1920, 960);
        Begin(bots);
        Show(screen);
        LookAt(Vector3.Zero);
    }

    public override void Dispose()
    {
        Screen.Resize(1280, 720);
        base.Dispose();
    }

    static void Report(IndicatorType kind, float x, float z, int soldiers = 100, bool isHidden = false, int strength = 9) =>
        SwarmIndicatorController.Instance!.NewSwarmIndicatorPositionReported(Id, kind, new(x, 0, z), soldiers, isHidden, strength);

    /// <summary>The indicator that was reported last, if it is visible.</summary>
    Element? Seen => screen.Children.LastOrDefault(child => child.IsActive) as Element;

    [Theory]
    [InlineData(IndicatorType.Army, 30, 0, false)] // on the screen
    [InlineData(IndicatorType.Army, 80, 0, true)]
    [InlineData(IndicatorType.Army, 102, 0, true)]
    [InlineData(IndicatorType.Army, 104, 0, false)] // too far for 100 soldiers
    [InlineData(IndicatorType.Army, 80, 0, false, true)] // hidden among trees
    [InlineData(IndicatorType.Army, 80, 0, true, false, 0)] // as strong as the player
    [InlineData(IndicatorType.Army, 80, 0, false, false, -1)]
    [InlineData(IndicatorType.RuneStone, 80, 0, false)]
    [InlineData(IndicatorType.Treasure, 500, 0, true)]
    [InlineData(IndicatorType.Treasure, 30, 0, false)]
    [InlineData(IndicatorType.LiveMissionMercenaryCamp, 0, -500, true)]
    public void ShowsWhatThePlayerIsToKnow(IndicatorType kind, float x, float z, bool isSeen, bool isHidden = false, int strength = 9)
    {
        BeginLooking();
        Report(kind, x, z, soldiers: 100, isHidden, strength);
        Assert.Equal(isSeen, Seen != null);
    }

    [Theory]
    [InlineData(80, 0, 1870, 480, 90)]
    [InlineData(-80, 0, 50, 480, 275)]
    [InlineData(0, -80, 960, 50, 180)]
    [InlineData(0, 80, 960, 910, 0)]
    [InlineData(-80, 80, 50, 910, 320)]
    public void PointsThereFromTheEdge(float x, float z, float left, float up, float angle)
    {
        BeginLooking();
        Report(IndicatorType.Treasure, x, z);
        Assert.Equal(new Vector2(left, up), Vector2.Round(Seen!.Place));
        Assert.Equal(angle, Seen.GetInChildren<BattleSign>(includeInactive: true)!.Object.Children[0].Angle);
    }

    [Theory]
    [InlineData(62, false)]
    [InlineData(70, true)]
    public void AnArmyWhoseBadgeIsSeenNeedsNoOther(int right, bool isSeen)
    {
        BeginLooking(bots: 1);
        for (var i = 0; i < 20; i++)
        {
            LookAt(Enemy.GetGroupCenter() - new Vector3(right, 0, 0));
            Pass(0.05);
        }
        Assert.Equal(isSeen, Seen != null);
    }

    /// <summary>The arrow is at the edge that is nearest to the treasure, so the ground behind it is in another direction.</summary>
    [Fact]
    public void AClickOnItLeadsToItsTarget()
    {
        BeginLooking();
        Report(IndicatorType.Treasure, 90, 20);
        Pass(0.5);
        var badge = Seen!.GetInParents<Canvas>()!.ToPixel(Seen.PointAt(Spot.Middle));
        Assert.Equal((new(90, 0, 20), false), BattleSign.FindGoal(badge));
        Assert.Null(BattleSign.FindGoal(badge - new Vector2(200, 0)));
    }

    [Fact]
    public void FollowsTheSizeOfTheWindow()
    {
        BeginLooking();
        Report(IndicatorType.Treasure, 80, 0);
        Screen.Resize(1600, 960);
        Report(IndicatorType.Treasure, 80, 0);
        Pass(1);
        Assert.Equal(1550, Seen!.Place.X, 0.5f);
    }

    [Fact]
    public void EveryArmyCanBeShown()
    {
        BeginLooking();
        SwarmIndicatorController.Instance!.ShowAllIndicators(true);
        Report(IndicatorType.Army, 900, 0, soldiers: 1, isHidden: true, strength: -1);
        Assert.Equal(Balancing.Instance.IndicatorMinScale, Seen!.LocalScale.X);
    }

    [Fact]
    public void TheGoldenGoatIsSeenEverywhere()
    {
        BeginLooking(bots: 1);
        Assert.False(IsSeenFromAfar());
        Enemy.IsGoldenGoat = true;
        Assert.True(IsSeenFromAfar());
        Enemy.IsGoldenGoat = false;
        Assert.False(IsSeenFromAfar());

        bool IsSeenFromAfar()
        {
            LookAt(Enemy.GetGroupCenter() - new Vector3(900, 0, 0));
            Pass(0.1);
            return Seen != null;
        }
    }

    [Fact]
    public void AnObjectIsPointedAtForAsLongAsItReports()
    {
        BeginLooking();
        var treasure = new SceneObject { LocalPosition = new(80, 0, 0), Components = { new IndicatorPositionReporter(IndicatorType.Treasure) } };
        Scenes.Current.Add(treasure);
        Pass(0.2);
        Assert.NotNull(Seen);
        treasure.Get<IndicatorPositionReporter>()!.IsEnabled = false;
        Pass(0.1);
        Assert.Null(Seen);
    }
}
