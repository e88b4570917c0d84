namespace Skirmora.Bench;

/// <summary>What the benchmarks of battles share. They need neither a window nor a server.</summary>
static class Offline
{
    /// <summary>Opens a battle of eight armies and plays its first seconds.</summary>
    public static void OpenSkirmish()
    {
        App.Restart();
        Registry.Fill();
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 1);
        Scenes.Load(Skirmish.Name);
        Pass(3);
    }

    /// <summary>Lets time pass as fast as the machine can.</summary>
    public static void Pass(float seconds)
    {
        for (var steps = (int)MathF.Round(seconds / Time.Step); steps > 0; steps--)
            App.Frame();
    }
}
