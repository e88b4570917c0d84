using System.Diagnostics;

namespace Skirmora.Desktop.Tests;

/// <summary>A screen that exists only in memory, with the game in a window, and with a virtual mouse and keyboard.</summary>
sealed class VirtualScreen : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
    readonly Process screen, game;
    readonly string display;

    public VirtualScreen(int width, int height, params string[] options)
    {
        screen = Start("Xvfb", "-displayfd", "1", "-screen", "0", $"{width}x{height}x24");
        display = ":" + screen.StandardOutput.ReadLine();
        game = Start("dotnet", [Path.Combine(AppContext.BaseDirectory, "Skirmora.dll"), .. options]);
        game.ErrorDataReceived += (_, _) => { };
        game.BeginErrorReadLine();
        ReadUntil("first picture");
        Do("search", "--sync", "--name", "^Skirmora$", "windowfocus", "--sync");
    }

    /// <summary>Why there can be no virtual screen here; null if there can.</summary>
    public static string? Obstacle =>
        !OperatingSystem.IsLinux() ? "The virtual screen is a program of Linux."
        : !Has("Xvfb") || !Has("xdotool") ? "It needs a virtual screen: sudo apt-get install xvfb xauth xdotool"
        : null;

    static bool Has(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, program)));

    /// <summary>Moves the mouse, clicks and types, using commands of xdotool.</summary>
    public void Do(params string[] words)
    {
        using var hand = Start("xdotool", words);
        Assert.True(hand.WaitForExit(Patience.Limit), "xdotool hangs.");
        Assert.True(hand.ExitCode == 0, hand.StandardError.ReadToEnd());
    }

    /// <summary>Clicks, and then moves the mouse away, because buttons brighten under it.</summary>
    public void Click(int x, int y) => Do("mousemove", $"{x}", $"{y}", "click", "1", "mousemove", "0", "0");

    /// <summary>Tells the game to end, as a machine does when it shuts down. Returns the game's exit code.</summary>
    public int End()
    {
        using var kill = Start("kill", $"{game.Id}");
        Assert.True(game.WaitForExit(Patience.Limit), "The game goes on.");
        return game.ExitCode;
    }

    /// <summary>Presses the game's screenshot key, and reads the saved picture.</summary>
    public Bitmap TakePicture()
    {
        Do("key", "F12");
        return Bitmap.Read(AwaitPicture());
    }

    /// <summary>The file of the next picture that the game saves.</summary>
    public string AwaitPicture() => ReadUntil("Picture: ").Split("Picture: ")[1];

    string ReadUntil(string words)
    {
        while (true)
        {
            var line = game.StandardOutput.ReadLineAsync().WaitAsync(Patience.Limit).GetAwaiter().GetResult();
            if (line == null)
                Assert.Fail($"The game ended before it wrote '{words}'.");
            if (line.Contains(words))
                return line;
        }
    }

    Process Start(string program, params string[] words)
    {
        var start = new ProcessStartInfo(program, words) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = display;
        start.Environment["XDG_DATA_HOME"] = folder;
        // Without a graphics card, drawing would take all processors, and other tests need some.
        start.Environment["LP_NUM_THREADS"] = "1";
        return Process.Start(start)!;
    }

    public void Dispose()
    {
        foreach (var process in (Process[])[game, screen])
        {
            process.Kill();
            process.WaitForExit();
            process.Dispose();
        }
        Directory.Delete(folder, recursive: true);
    }
}
