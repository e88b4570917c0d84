using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// Writes to the player's terminal. A game published for Windows has no console of its own: it borrows that of the command prompt and, if it was
/// started by a double click, shows errors in a small window of the system.
/// </summary>
static class Terminal
{
    /// <summary>Writes something that was asked for, such as the list of options.</summary>
    public static void Write(string text) => Write(Console.OpenStandardOutput, text);

    /// <summary>Says why the program can't go on. The window only has room for the reason.</summary>
    public static void Complain(string reason, string details = "")
    {
        if (!Write(Console.OpenStandardError, details == "" ? reason : $"{reason}\n\n{details}"))
            ShowWindow(reason);
    }

    /// <summary>Also explains an error that nobody handles, if the explanation of .NET would reach nobody.</summary>
    public static void ExplainCrashes() => AppDomain.CurrentDomain.UnhandledException += static (_, crash) =>
    {
        if (Console.OpenStandardError() == Stream.Null && crash.ExceptionObject is Exception error)
            Complain($"The game had to stop because of an error: {error.GetBaseException().Message}", $"{error}");
    };

    /// <summary>False if nobody could read the text: the output leads to no console, no file and no other program.</summary>
    static bool Write(Func<Stream> open, string text)
    {
        const int parent = -1;
        // The command prompt doesn't wait for such a program, so it has already begun its next line.
        if (open() == Stream.Null && OperatingSystem.IsWindows() && AttachConsole(parent))
            text = Environment.NewLine + text;
        var output = open();
        output.Write(Console.OutputEncoding.GetBytes(text + Environment.NewLine));
        return output != Stream.Null;
    }

    static void ShowWindow(string text)
    {
        const uint errorInFront = 0x10 | 0x10000 | 0x40000;
        _ = MessageBoxW(0, text, "Skirmora", errorInFront);
    }

    [DllImport("kernel32.dll")]
    static extern bool AttachConsole(int process);

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, uint kind);
}
