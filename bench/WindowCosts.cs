using System.Diagnostics;
using Skirmora.Desktop;

namespace Skirmora.Bench;

/// <summary>
/// How soon after the first picture the main screen is sharp, and how much memory the program uses a minute into each battle. The battles are on
/// different islands, and the player is defeated in each. Without a graphics card, 600 MB is acceptable in the first battle and 750 in the tenth.
/// <c>GALLIUM_NOOP=1</c> simulates a card: then 250 MB is acceptable, plus what that driver never frees, about 130 bytes for each change of the view
/// in a shader, or half a megabyte a second at 60 frames. The benchmark plays in real time, and needs a screen, even if only a virtual one: without it
/// the driver postpones drawing, and uses more and more memory for that.
/// </summary>
static class WindowCosts
{
    const int Level = 12, SecondsUntilDefeat = 30, SecondsAfterDefeat = 30, SecondsBetweenBattles = 15, FramesPerSecond = 60;

    static readonly Process Program = Process.GetCurrentProcess();

    public static void Measure(int battles)
    {
        Log.Level = LogLevel.Error;
        Offline.OpenGame(Level);
        App.Frame(0);
        using var display = new Display();
        display.RunOneFrame();
        Console.WriteLine($"The main screen is sharp {MeasureSharpness(display):0.0} s after the first picture, with {Memory}.");
        for (var battle = 0; battle < battles; battle++)
            PlayBattle(display, battle);
    }

    static bool IsRunning => GameController.Instance!.CurrentMatch == GameController.MatchState.Running;

    static string Memory
    {
        get
        {
            Program.Refresh();
            return $"{Program.WorkingSet64 / 1e6:0} MB, {GC.GetTotalMemory(forceFullCollection: false) / 1e6:0} of them the game's objects and garbage";
        }
    }

    static double MeasureSharpness(Display display)
    {
        var time = Stopwatch.StartNew();
        while (Visuals.AreCovered || !display.Painter.Textures.AreSharp)
            display.RunOneFrame();
        var seconds = time.Elapsed.TotalSeconds;
        Screen.FrameLimit = FramesPerSecond;
        Play(display, SecondsBetweenBattles);
        return seconds;
    }

    static void PlayBattle(Display display, int battle)
    {
        var network = NetworkController.Instance!;
        network.CurrentPlayScene = (NetworkController.PlayScene)(battle % (int)NetworkController.PlayScene.SwarmPrototype_scene);
        network.StartBattle();
        while (!IsRunning)
            display.RunOneFrame();
        Play(display, SecondsUntilDefeat);
        // An army that has already fallen by itself returns first.
        while (IsRunning && SwarmGroupController.Instance?.IsAlive() != true)
        {
            if (GUIController.Instance is { IsKillScreenActive: true } screen)
                screen.StartRespawn();
            display.RunOneFrame();
        }
        if (SwarmGroupController.Instance is { } army)
            army.Network.SendDestroyOnMerge(army.GetGroupID(), army.GetGroupCenter(), SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
        Play(display, SecondsAfterDefeat);
        Console.WriteLine($"Battle {battle + 1}, {network.CurrentPlayScene}: {Memory}");
        GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true);
        Play(display, SecondsBetweenBattles);
    }

    static void Play(Display display, float seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end;)
            display.RunOneFrame();
    }
}
