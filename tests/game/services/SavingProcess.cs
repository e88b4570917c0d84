using System.Runtime.CompilerServices;

namespace Skirmora.Tests;

/// <summary>If an environment variable names a profile's folder, the test program plays and saves there until it is killed.</summary>
static class SavingProcess
{
    public const string FolderVariable = "SAVING_PROCESS_FOLDER";

    [ModuleInitializer]
    internal static void PlayUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        Log.Level = LogLevel.Error;
        Settings.Open(folder);
        Veteran.Begin();
        FirstScene.Open(levelWithoutTutorial: 1);
        while (!SaveController.Instance!.SavegameLoaded)
            App.Frame();
        while (true)
        {
            CurrencyGold.AddGold(1);
            CurrencyGlobe.AddGlobes(1);
            Player.Instance!.PlayerName = $"OLE{CurrencyGold.Gold}";
            PlayerStats.Instance!.TotalCollectedGold++;
            SaveController.Instance.Save();
            Console.WriteLine(CurrencyGold.Gold);
        }
    }
}
