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
}
