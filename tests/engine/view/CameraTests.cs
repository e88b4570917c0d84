using System.Numerics;

namespace Skirmora.Engine.Tests;

public class CameraTests : EngineTest
{
    [Fact]
    public void LooksAtTheGroundBeforeIt()
    {
        var camera = new Camera { Size = 30 };
        Scenes.Current.Add(new SceneObject { LocalPosition = new(50, 21, 10), Components = { camera } });
        Screen.Resize(1200, 600);

        Assert.Same(camera, Camera.Main);
        Assert.Equal(new Vector2(600, 300), camera.ToScreen(new(50, 0, 30)));

        var point = new Vector3(31, 0, 44);
        Assert.True(Vector3.Distance(point, camera.ToGround(camera.ToScreen(point))) < 1e-3f);

        Assert.True(camera.Sees(new(-9, 0, 30)));
        Assert.False(camera.Sees(new(-11, 0, 30)));
        Assert.True(camera.Sees(new(-11, 0, 30), radius: 2));
    }

    [Theory]
    [InlineData(1600, 800, 60, 30)]
    [InlineData(1280, 800, 48, 30)]
    [InlineData(800, 1280, 30, 48)]
    public void ANarrowWindowShowsAsMuchGroundAsAUsualOne(int width, int height, float right, float up)
    {
        var camera = new Camera { Size = 30 };
        Scenes.Current.Add(new SceneObject { Components = { camera } });
        Screen.Resize(width, height);
        var corner = camera.Center + new Vector3(right, 0, up / Camera.GroundRise);
        Assert.True(Vector2.Distance(new(width, 0), camera.ToScreen(corner)) < 0.01f);
        Assert.True(camera.Sees(corner, radius: 0.1f));
        Assert.False(camera.Sees(corner, radius: -0.1f));
    }
}
