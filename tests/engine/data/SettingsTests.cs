/*
 * Checks that settings survive being closed, damaged, shared and killed. Set methods change the
 * values in memory, Flush writes them at once, frames write them from time to time, and Open reads
 * them from a folder, here a temporary one for each test. Two tests also start other processes
 * that write states to the same folder, to see who gets it and what a sudden end leaves behind.
 */
using System.Diagnostics;

namespace Skirmora.Engine.Tests;

public sealed class SettingsTests : EngineTest
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    string FilePath => Path.Combine(folder, "settings.json");

    public SettingsTests() => Settings.Open(folder);

    public override void Dispose()
    {
        // The restart lets go of the settings folder, which has to happen before it is deleted.
        App.Restart();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    [Fact]
    public void EveryKindComesBackAsItWas()
    {
        Settings.SetText("text", "Þórr\n\"7\"");
        Settings.SetText("number as text", "7");
        Settings.SetInt("int", int.MinValue);
        Settings.SetFloat("float", 0.1f);
        Settings.SetFloat("whole float", 3);
        Settings.SetBool("bool", true);
        Settings.SetInt("gone", 1);
        Settings.Delete("gone");
        Settings.Flush();
        // Opening the folder again makes the checks below read what is on the disk.
        Settings.Open(folder);

        Assert.Equal("Þórr\n\"7\"", Settings.Text("text"));
        Assert.Equal("7", Settings.Text("number as text"));
        Assert.Equal(int.MinValue, Settings.Int("int"));
        Assert.Equal((0.1f, 3f), (Settings.Float("float"), Settings.Float("whole float")));
        Assert.True(Settings.Bool("bool"));
        Assert.False(Settings.Has("gone"));
        // Kinds are not converted into each other: the float 3 is no int, and an int is neither a
        // float nor a text, so each gives the fallback.
        Assert.Equal((5, 5), (Settings.Int("gone", 5), Settings.Int("whole float", 5)));
        Assert.Equal((5f, "5"), (Settings.Float("int", 5), Settings.Text("int", "5")));
    }

    /// <summary>A newer version on the same machine stores values of other kinds. The player goes back to this one for a while.</summary>
    [Theory]
    [InlineData("[1,{\"a\":null}]")]
    [InlineData("1898607397123")]
    [InlineData("0.12345678901")]
    [InlineData("null")]
    public void WhatOnlyANewerVersionStoresStays(string value)
    {
        // The values are a list, a number too large for an int, one with more digits than a float
        // keeps, and null. Each must come through the writing of another setting unchanged.
        File.WriteAllText(FilePath, $"{{ \"newer\": {value}, \"float\": 1e10 }}");
        Settings.Open(folder);
        Assert.Equal((5f, "5", 1e10f), (Settings.Float("newer", 5), Settings.Text("newer", "5"), Settings.Float("float")));
        Settings.SetInt("gold", 1);
        Settings.Flush();
        Assert.Contains($"\"newer\": {value}", File.ReadAllText(FilePath));
    }

    [Fact]
    public void ChangesReachTheDiskOnTheirOwnOnceASecond()
    {
        Settings.SetInt("gold", 1);
        App.Frame();
        WaitUntilWritten("1");

        // Less than a second has passed since the last write, so this change has to wait: 0.75
        // seconds are not enough, and 0.25 more are.
        Settings.SetInt("gold", 2);
        App.Frame(0.75f);
        // Gives a write that comes too early the time to reach the disk, where the next check
        // would notice it.
        Thread.Sleep(50);
        WaitUntilWritten("1");

        App.Frame(0.25f);
        WaitUntilWritten("2");
    }

    void WaitUntilWritten(string gold) => Patience.Until(() =>
    {
        // Game time stands still, but a write that has already begun can finish.
        App.Frame(0);
        try
        {
            return File.ReadAllText(FilePath).Contains($"\"gold\": {gold}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // There is no file yet or, on Windows, the game is just replacing it.
            return false;
        }
    });

    [Fact]
    public void AFileThatAnotherProgramHasOpenForAMomentCostsNothing()
    {
        Settings.SetInt("gold", 1);
        Settings.Flush();
        Settings.SetInt("gold", 2);
        HoldForAMoment(FilePath);
        // The file is still held at this point, so Flush has to outlast that and report success.
        Assert.True(Settings.Flush());
        App.Restart();
        if (OperatingSystem.IsWindows())
            HoldForAMoment(Path.Combine(folder, "lock"));
        Settings.Open(folder);
        Assert.Equal((folder, 2), (Settings.Folder, Settings.Int("gold")));
    }

    /// <summary>Does what a virus scanner or a backup does. On Windows, nobody else can replace or lock the file meanwhile.</summary>
    static void HoldForAMoment(string file)
    {
        // OpenRead shares the file for reading only. The handle is closed after 100 milliseconds
        // in the background while the test goes on.
        var scanner = File.OpenRead(file);
        Task.Delay(100).ContinueWith(_ => scanner.Dispose());
    }

    [Theory]
    [InlineData("{ \"gold\": 1")]
    [InlineData("[]")]
    [InlineData("")]
    public void AFileThatCannotBeReadIsKeptAside(string broken)
    {
        File.WriteAllText(FilePath, broken);
        Settings.Open(folder);
        Settings.SetInt("gold", 3);
        Settings.Flush();

        // The unreadable file keeps its content under another name, and the error says where,
        // while the settings start empty and can be saved as usual.
        var aside = Assert.Single(Directory.GetFiles(folder, "*broken*"));
        Assert.Equal(broken, File.ReadAllText(aside));
        Assert.Contains(aside, Assert.Single(Errors));
        Errors.Clear();
        Settings.Open(folder);
        Assert.Equal(3, Settings.Int("gold"));
    }

    [Fact]
    public void ADamagedFileCostsNoMoreThanTheLastChange()
    {
        for (var gold = 1; gold <= 3; gold++)
        {
            Settings.SetInt("gold", gold);
            Settings.Flush();
        }
        // The latest state is gone now, and the one before it, with 2, has to take its place.
        File.WriteAllBytes(FilePath, new byte[40]);
        // The second start must find the same value without reporting another error.
        for (var start = 1; start <= 2; start++)
        {
            Settings.Open(folder);
            Assert.Equal(2, Settings.Int("gold"));
        }
        Assert.Single(Errors);
        Errors.Clear();
    }

    [Fact]
    public void AFolderThatCannotBeUsedIsAFailure()
    {
        Assert.False(Settings.HasFailed);
        Settings.SetInt("gold", 1);
        // Makes sure that the file exists, so that no folder can be created below it.
        Settings.Flush();
        Settings.Open(Path.Combine(FilePath, "below a file"));
        Assert.Equal((true, null, false), (Settings.HasFailed, Settings.Folder, Settings.Flush()));
        Assert.Single(Errors);
        Errors.Clear();
    }

    [Fact]
    public void AProfileBelongsToOneRunningGame()
    {
        Settings.SetInt("state", 1000);
        Settings.Flush();
        // This test holds the folder itself until the restart, and the first writer needs it.
        App.Restart();
        using (var first = StartWriter())
        {
            // A writer goes on from the state that it finds and reports each one, so 1001 shows
            // that it has the first folder, and 1 below that the second writer began with nothing.
            Assert.Equal("1001", first.StandardOutput.ReadLine());
            // While the first copy of the program is running, the second one and this test each get a new folder without data.
            using var second = StartWriter();
            Assert.Equal("1", second.StandardOutput.ReadLine());
            Settings.Open(folder);
            Assert.Equal((Path.Combine(folder, "3"), false), (Settings.Folder, Settings.Has("state")));
            End(first);
            End(second);
        }
        // Killed programs leave no locks, so this test, and then another program, can use the first folder again.
        Settings.Open(folder);
        Assert.Equal(folder, Settings.Folder);
        // The first writer went on counting until it was killed, so only the lower end is known.
        Assert.InRange(Settings.Int("state"), 1001, int.MaxValue);
        App.Restart();
        using var again = StartWriter();
        Assert.InRange(int.Parse(again.StandardOutput.ReadLine()!), 1002, int.MaxValue);
        End(again);
    }

    /// <summary>
    /// Runs this test assembly as a program of its own. It learns the folder from its environment
    /// and reports through its output.
    /// </summary>
    Process StartWriter() => Process.Start(new ProcessStartInfo("dotnet", [GetType().Assembly.Location])
    {
        Environment = { [SettingsWriter.FolderVariable] = folder },
        RedirectStandardOutput = true,
    })!;

    static void End(Process writer)
    {
        // Kill does not wait for the end, and the next step relies on the process being gone.
        writer.Kill();
        writer.WaitForExit();
    }

    [Fact]
    public void AProcessKilledWhileItWritesLeavesAWholeState()
    {
        var random = new Random(1);
        for (var round = 0; round < 12; round++)
        {
            var flushed = RunWriterFor(TimeSpan.FromMilliseconds(random.NextDouble() * 20));
            Settings.Open(folder);
            var state = Settings.Int("state");
            // The writer may have been killed after a state was flushed but before it was
            // reported, so the state can be one ahead.
            Assert.InRange(state, flushed, flushed + 1);
            // The text and the second number were written with the same state; a mixture of two
            // states would show here.
            Assert.Equal(SettingsWriter.TextOf(state), Settings.Text("text"));
            Assert.Equal(state, Settings.Int("state again"));
        }
    }

    /// <summary>Kills a process that writes one state after another, and returns the last one that it reported as flushed.</summary>
    int RunWriterFor(TimeSpan time)
    {
        // Lets go of the folder that the round before has opened, so the writer gets the same one
        // and goes on counting.
        App.Restart();
        using var writer = StartWriter();
        // Waiting for the first report keeps the start of the process out of the time and makes
        // sure that at least one state is flushed.
        var first = writer.StandardOutput.ReadLine();
        Thread.Sleep(time);
        End(writer);
        var lines = writer.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        // If nothing more was reported before the end, the first line is the last one.
        return int.Parse(lines.LastOrDefault(first!));
    }
}
