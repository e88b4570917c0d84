using System.Runtime.CompilerServices;

namespace Skirmora.Engine.Tests;

/// <summary>If an environment variable names a folder, the test program writes settings there until it is killed.</summary>
static class SettingsWriter
{
    public const string FolderVariable = "SETTINGS_WRITER_FOLDER";

    /// <summary>A text so long that most kills interrupt a write.</summary>
    public static string TextOf(int state) => new((char)('a' + state % 26), 1_000_000 + state);

    [ModuleInitializer]
    internal static void WriteUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        Settings.Open(folder);
        for (var state = Settings.Int("state") + 1; ; state++)
        {
            Settings.SetInt("state", state);
            Settings.SetText("text", TextOf(state));
            Settings.SetInt("state again", state);
            Settings.Flush();
            Console.WriteLine(state);
        }
    }
}
