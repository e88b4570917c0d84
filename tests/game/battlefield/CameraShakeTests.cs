namespace Skirmora.Tests;

public sealed class CameraShakeTests : GameTest
{
    /// <summary>A stronger shake makes most of the view flicker several times a second, which can cause seizures.</summary>
    [Fact]
    public void AnExplosionShakesTheViewOnlyALittle()
    {
        Registry.Fill();
        Gallery.Show("Skirmish");
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 1);
        Scenes.Current.Add(new Canvas { Components = { new SwarmIndicatorController() } });
        Pass(4);
        BombImpactZone.OnBombExploded.Raise(1, Camera.Main!.Center);
        var most = 0f;
        for (var frame = 0; frame < 60; frame++)
        {
            var from = Camera.Main.Center;
            App.Frame(1 / 60f);
            most = Math.Max(most, Vector3.Distance(from, Camera.Main.Center));
        }
        Assert.InRange(most, 0.5f, 2);
    }
}
