namespace Skirmora.Bench;

/// <summary>What all battle benchmarks have in common. It needs neither a window nor a server.</summary>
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

    /// <summary>Opens a fresh profile, as the program does when it starts.</summary>
    public static void OpenGame(int level)
    {
        App.Restart();
        Web.Fake = request => request.Url.StartsWith("file:") ? new(200, File.ReadAllText(new Uri(request.Url).LocalPath)) : new(404, []);
        Registry.Fill();
        // Otherwise the first press of the battle button would only ask which hero should lead.
        Settings.SetBool("EquipCheckEnabled", false);
        FirstScene.Open(level);
    }

    /// <summary>Lets time pass as fast as the machine can.</summary>
    public static void Pass(float seconds)
    {
        for (var steps = (int)MathF.Round(seconds / Time.Step); steps > 0; steps--)
            App.Frame();
    }

    /// <summary>Brings fallen armies back, and gives each army this many soldiers.</summary>
    public static void Refresh(int soldiers)
    {
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
        {
            if (!army.IsAlive())
                army.Respawn(isBot: !army.IsPlayerGroup(), forceRespawn: true);
            foreach (var swarm in army.GetSwarms())
                swarm.BoidCount = soldiers / army.GetSwarmCount();
        }
    }
}
