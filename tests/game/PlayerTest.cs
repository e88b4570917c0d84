namespace Skirmora.Tests;

/// <summary>A test of the whole game of one player, with a profile on the disk that a new start finds again.</summary>
public abstract class PlayerTest : GameTest
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("skirmora-").FullName;

    protected bool AsksForName { get; init; }

    public override void Dispose()
    {
        App.Restart();
        Directory.Delete(Folder, recursive: true);
        base.Dispose();
    }

    /// <summary>Starts the program and waits until the player's state is loaded.</summary>
    protected void Start(int? levelWithoutTutorial = 1)
    {
        Boot(levelWithoutTutorial);
        Pass(0.6);
        Assert.True(SaveController.Instance!.SavegameLoaded);
    }

    /// <summary>Starts the program. What it asks the web for is there in the next frame.</summary>
    protected void Boot(int? levelWithoutTutorial = 1)
    {
        App.Restart();
        Lines.Clear();
        Machine.Language = "en";
        CutOffWeb();
        Settings.Open(Folder);
        // Otherwise the question for a name would cover the first main screen.
        if (!AsksForName)
            Settings.SetBool("WasAskedForName", true);
        FirstScene.Open(levelWithoutTutorial);
    }

    protected static void PressBack()
    {
        Input.Press(Key.Escape);
        Input.Release(Key.Escape);
        Pass(0.2);
    }

    /// <summary>Only the files of this machine answer.</summary>
    internal static void CutOffWeb() => Web.Fake = request => new Uri(request.Url) is { IsFile: true } file
        ? new(200, File.ReadAllText(file.LocalPath))
        : new(0, []) { Error = "There is no server." };
}
