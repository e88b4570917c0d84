namespace Skirmora.Tests;

public sealed class CameraControllerTests : BattleTest
{
    readonly Camera camera = new();
    readonly CameraController controller;

    public CameraControllerTests()
    {
        controller = new(camera);
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { camera, controller } });
    }

    [Fact]
    public void TheViewFollowsThePlayersArmyAndGrowsWithIt()
    {
        var own = Place(60, new(50, 30), isPlayers: true);
        Pass(12);
        Assert.Equal(new(50, 0, 30), camera.Center, (a, b) => Vector3.Distance(a, b) < 0.1f);
        Assert.Equal(Tuning.DefaultZoom[3] + Tuning.StandingZoomOut[3], camera.Size, 0.1);
        own.MoveToPoint(new(50, 0, 1000));
        Pass(3);
        Assert.Equal(own.GetSwarmPosition().Z + Tuning.LookForwardToSwarmDirection, camera.Center.Z, 6.0);
    }

    [Fact]
    public void WithoutAnyDelayItIsThereAtOnce()
    {
        Tuning.CameraInterpolationSpeed = 0;
        Place(60, new(50, 30), isPlayers: true);
        Pass(0.1);
        Assert.Equal(new(50, 0, 30), camera.Center, (a, b) => Vector3.Distance(a, b) < 0.1f);
    }

    [Fact]
    public void ThePlayerSeesMoreWhileAiming()
    {
        Place(60, new(50, 30), isPlayers: true);
        ActiveSkillRangeAttack.OnZoomOutCameraForRangeAttack.Raise(false, 1);
        Pass(10);
        Assert.Equal(47, camera.Size, 0.1);
        ActiveSkillRangeAttack.OnZoomInCameraForRangeAttack.Raise();
        Pass(10);
        Assert.Equal(Tuning.DefaultZoom[3] + Tuning.StandingZoomOut[3], camera.Size, 0.1);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void ItLooksAheadNoFartherThanTheFieldReaches(int width, int height)
    {
        Screen.Resize(width, height);
        Scenes.Current.Add(new SceneObject { Components = { new EnvironmentController(new(250, 190)) } });
        Place(60, new(0, 90), isPlayers: true).MoveToPoint(new(0, 0, 1000));
        Pass(8);
        var sea = camera.Center.Z + (camera.Reach.Y - camera.Size) / Camera.GroundRise;
        Screen.Resize(1280, 720);
        Assert.Equal(95, sea, 0.5);
    }

    /// <summary>Otherwise, the player would see neither the whole army nor who comes from behind.</summary>
    [Theory]
    [InlineData(1280, 800)]
    [InlineData(1080, 1920)]
    public void AnArmyThatMarchesSidewaysIsWhollyOnTheScreen(int width, int height)
    {
        Screen.Resize(width, height);
        var own = Place(200, new(0, 30), isPlayers: true);
        Pass(5);
        own.MoveToPoint(new(1000, 0, 30));
        Pass(3);
        var hidden = camera.Center.X - camera.Reach.X - (own.GetSwarmPosition().X - own.GetRadius());
        Screen.Resize(1280, 720);
        Assert.True(hidden < 0, $"{hidden}");
    }

    /// <summary>A flight across the island would flicker, and so would a last glimpse of the grave.</summary>
    [Fact]
    public void ItJumpsOnceToAnArmyThatReturnsFarAway()
    {
        var own = Place(60, new(110, 0), isPlayers: true);
        Pass(5);
        own.StopAndDeactivateSwarm(isSwarmMerge: false, SwarmController.HitByType.None);
        Pass(3);
        SwarmGroupController.Instance!.Respawn(isBot: false, forceRespawn: false);
        var moves = new List<float>();
        for (var frame = 0; frame < 60; frame++)
        {
            var from = camera.Center;
            App.Frame(1 / 60f);
            moves.Add(Vector3.Distance(from, camera.Center));
        }
        Assert.Single(moves, move => move > 1);
        Assert.True(camera.Sees(SwarmGroupController.Instance.GetGroupCenter()));
    }

    [Fact]
    public void ItLooksCloselyAtWhereTheArmyHasDied()
    {
        Place(60, default, isPlayers: true);
        controller.ZoomToLastSwarm(new(10, 0, 50));
        Pass(12);
        Assert.Equal(new(10, 23, 30), camera.Object.Position, (a, b) => Vector3.Distance(a, b) < 0.1f);
        Assert.Equal(Tuning.DefaultZoom[0] / 2, camera.Size, 0.1);
    }
}
