using System.Diagnostics;

namespace Skirmora.Tests;

public sealed class SaveControllerTests : PlayerTest
{
    /// <summary>The saved game has a copy of whatever the controllers have stored.</summary>
    [Fact]
    public void ADamagedRecordCostsNothing()
    {
        Start();
        BuffController.Instance!.AddPotionToInventory(105, 3);
        SaveController.Instance!.Save();
        Settings.SetText("Buffs", "{ \"PotionInventory\": 1");
        Settings.SetText("PlayerStats", """{ "BattleCount": 3 }""");
        Settings.Flush();

        Start();
        Assert.Contains("Buffs", Assert.Single(Errors));
        Errors.Clear();
        Assert.Equal((3, 3u), (BuffController.Instance!.GetAmountOfPotionById(105), PlayerStats.Instance!.BattleCount));
    }

    [Fact]
    public void AListenerThatFailsKeepsNothingFromLoading()
    {
        Settings.Open(Folder);
        Settings.SetInt("TutorialStep", 2);
        Settings.SetInt("PlayerColorId", 4);
        Settings.Flush();
        TutorialController.OnCurrentTutorialStepChanged.Add(Fail);
        Start(levelWithoutTutorial: null);
        TutorialController.OnCurrentTutorialStepChanged.Remove(Fail);

        Assert.Contains("A listener failed.", Assert.Single(Errors));
        Errors.Clear();
        Assert.Equal(4, OptionController.Instance!.PlayerColorId);

        static void Fail(int step) => throw new InvalidOperationException("A listener failed.");
    }

    /// <summary>The tutorial would take away everything that the player owns.</summary>
    /// <param name="step">What a faulty version has saved; null if it has left out the tutorial.</param>
    /// <param name="isOwn">Whether that version was on this machine, and not on the player's other one.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(3, true)]
    [InlineData(3, false)]
    [InlineData(null, false)]
    public void NoFaultyVersionSendsAPlayerBackIntoTheTutorial(int? step, bool isOwn)
    {
        Start();
        SkillCardController.Instance!.AddSkillCardToInventory(1011, 3, refillHealth: true);
        SaveController.Instance!.Save();
        if (isOwn)
        {
            Settings.SetInt("TutorialStep", step!.Value);
            Settings.Flush();
            Start(levelWithoutTutorial: null);
        }
        else
        {
            var state = SaveGame.Read(SaveController.Instance.CurrentSaveGame.Write())!;
            state.Sections["TutorialData"] = step == null ? null : new() { ["TutorialStep"] = step };
            SaveController.Instance.LoadSave(state, isOverride: true);
        }
        Pass(6);
        Assert.Equal((false, 3), (TutorialController.IsInTutorial, SkillCardController.Instance!.GetSkillDataById(1011).Amount));
        StartBattle();
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(99)]
    public void AColourThatDoesntExistBecomesTheFirst(int stored)
    {
        Settings.Open(Folder);
        Settings.SetInt("PlayerColorId", stored);
        Settings.Flush();
        Start();
        Assert.Equal(0, PlayerColors.OwnColorId);
    }

    [Fact]
    public void NothingIsSavedBeforeAllIsLoaded()
    {
        Boot();
        SaveController.Instance!.Save();
        Assert.False(Settings.Has("PlayedTime"));
    }

    [Fact]
    public void ThePlayedTimeAddsUp()
    {
        for (var run = 1; run <= 2; run++)
        {
            Start();
            Pass(10);
            App.Quit();
            Assert.Equal(10 * run, TimeSpan.FromTicks(SaveController.Instance!.CurrentSaveGame.PlayedTime).TotalSeconds, tolerance: 0.5);
        }
    }

    [Fact]
    public void ARecordStandsForThisMachinesState()
    {
        Start();
        CurrencyGold.AddGold(23);
        SaveController.Instance!.Save();
        var record = SaveController.Instance.CurrentSaveGame;
        CurrencyGold.ResetGold();

        SaveController.Instance.LoadSave(record, isOverride: true);
        Assert.Equal(2023, CurrencyGold.Gold);
    }

    /// <summary>Instead of filling the disk, the test creates a folder with the name of the file that the game wants to write.</summary>
    [Fact]
    public void ThePlayerHearsOnceEachTimeThatNothingCanBeSaved()
    {
        Start();
        Pass(5);
        var (disk, window) = (Path.Combine(Folder, "settings.json.new"), UIFeedbackController.Instance!.Find<UINothingSaved>());
        Assert.False(window.IsOn);
        for (var time = 1; time <= 2; time++)
        {
            Settings.Flush();
            Directory.CreateDirectory(disk);
            for (var save = 1; save <= 3; save++)
            {
                CurrencyGold.AddGold(1);
                SaveController.Instance!.Save();
                Pass(3);
                Assert.Equal(save == 1, window.IsOn);
                window.ActionClose();
            }
            Assert.Equal(time, Errors.Count);
            Directory.Delete(disk);
            SaveController.Instance!.Save();
            Pass(3);
        }
        Errors.Clear();
        Assert.Equal(2006, Json.Parse(File.ReadAllText(Path.Combine(Folder, "settings.json")), out _).Int("Gold"));
    }

    /// <summary>
    /// The game saves into a pipe that nobody reads yet, which blocks it like a busy disk. The game mustn't wait for the disk during a battle, but it
    /// must at the battle's end.
    /// </summary>
    [Fact]
    public void ABattleWaitsForNoDiskAndItsEndForAll()
    {
        if (OperatingSystem.IsWindows())
            return;
        Start();
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        Settings.Flush();
        Settings.SetText("Filler", new string('x', 200_000));
        var pipe = Path.Combine(Folder, "settings.json.new");
        Process.Start("mkfifo", [pipe]).WaitForExit();
        // Reads the pipe once the test has created this file, or after half a minute, so that the test doesn't hang if the game wrongly waits.
        var free = Path.Combine(Folder, "free");
        using var reader = Process.Start("sh", ["-c", $"for i in $(seq 300); do [ -e '{free}' ] && break; sleep 0.1; done; cat '{pipe}' > /dev/null"]);
        for (var save = 0; save < 3; save++)
        {
            CurrencyGold.AddGold(100);
            SaveController.Instance!.Save();
        }
        Assert.False(reader.HasExited);
        File.Create(free).Dispose();
        GameController.Instance.EndMatch();
        Assert.Equal(2300, Json.Parse(File.ReadAllText(Path.Combine(Folder, "settings.json")), out _).Int("Gold"));
    }

    [Fact]
    public void APlayerSurvivesAKillAtAnyMomentOfASave()
    {
        var random = new Random(2);
        for (var round = 0; round < 8; round++)
        {
            var saved = SaveUntilKilled(TimeSpan.FromMilliseconds(random.NextDouble() * 20));
            Start();
            var gold = CurrencyGold.Gold;
            Assert.InRange(gold, saved, saved + 1);
            Assert.Equal(
                (gold - 1990, $"OLE{gold}", (uint)gold - 2000),
                (CurrencyGlobe.Globes, Player.Instance!.PlayerName, PlayerStats.Instance!.TotalCollectedGold));
        }
    }

    /// <summary>
    /// Starts a process that saves all the time, kills it after this time, and returns the gold of the last save that it reported as done.
    /// </summary>
    int SaveUntilKilled(TimeSpan time)
    {
        App.Restart();
        using var process = Process.Start(new ProcessStartInfo("dotnet", [GetType().Assembly.Location])
        {
            Environment = { [SavingProcess.FolderVariable] = Folder },
            RedirectStandardOutput = true,
        })!;
        var first = process.StandardOutput.ReadLine();
        Thread.Sleep(time);
        process.Kill();
        process.WaitForExit();
        var lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return int.Parse(lines.LastOrDefault(first!));
    }
}
