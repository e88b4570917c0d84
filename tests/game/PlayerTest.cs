using Skirmora.Rooms.Tests;

namespace Skirmora.Tests;

/// <summary>A test of one player's whole game, with a profile on disk that survives restarts.</summary>
public abstract class PlayerTest : GameTest
{
    /// <summary>Restores the game's own scenes and templates, which the previous test may have replaced.</summary>
    protected PlayerTest() => Registry.Fill();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("skirmora-").FullName;

    /// <summary>Which of the player's machines the game starts on, if there are several. Each has a folder of its own.</summary>
    protected string MachineName { get; set; } = "";

    protected bool AsksForName { get; init; }

    protected bool Welcomes { get; init; }

    /// <summary>Whether the player also has a newer version of the game, which saves more than this one.</summary>
    protected bool HasNewerGame { get; set; }

    /// <summary>Whether the player has never played before.</summary>
    protected bool IsNewcomer { get; set; }

    public override void Dispose()
    {
        var newer = HasNewerGame ? "{}" : Settings.Text("NewerContent", "{}");
        App.Restart();
        Directory.Delete(Folder, recursive: true);
        base.Dispose();
        Assert.True(newer == "{}", $"The game has saved this once, but not again. A newer version could have done that, so it would stay for ever: {newer}");
    }

    /// <summary>Starts the program and waits until the player's state is loaded.</summary>
    protected void Start(int? levelWithoutTutorial = 1)
    {
        Boot(levelWithoutTutorial);
        Pass(0.6);
        Assert.True(SaveController.Instance!.SavegameLoaded);
    }

    /// <summary>Starts the program, but doesn't wait until the player's state is loaded.</summary>
    protected void Boot(int? levelWithoutTutorial = 1)
    {
        App.Restart();
        Lines.Clear();
        Machine.Language = "en";
        CutOffWeb();
        Settings.Open(Path.Combine(Folder, MachineName));
        // Marks the welcome and the request for a name as already shown, because they would cover the main screen.
        if (!AsksForName)
            Settings.SetBool("WasAskedForName", true);
        if (!Welcomes)
            Settings.SetText("LastAppStartDialogTime", DateTime.Now.ToBinary().ToString());
        if (levelWithoutTutorial != null && !IsNewcomer)
            Veteran.Begin();
        FirstScene.Open(levelWithoutTutorial);
    }

    /// <summary>Goes into battle from the main screen, and waits until the battle begins.</summary>
    protected static void StartBattle()
    {
        MainUIController.Instance!.CheckAndStartBattle();
        PassUntil(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running);
    }

    protected static void PressBack()
    {
        Input.Press(Key.Escape);
        Input.Release(Key.Escape);
        Pass(0.2);
    }

    /// <summary>Clicks the middle of the element's visible part.</summary>
    protected static void Click(Element element)
    {
        var canvas = element.GetInParents<Canvas>()!;
        Arrange(canvas);
        var pixel = canvas.ToPixel(element.PointAt(Spot.Middle));
        Input.Move(pixel);
        Input.Press(pixel);
        Input.Release(pixel);
        Pass(0.5);
    }

    /// <summary>Lays out the element, as the window does before drawing.</summary>
    protected static void Arrange(Element element)
    {
        element.Arrange();
        foreach (var child in element.Children)
            if (child is Element next)
                Arrange(next);
    }

    /// <summary>All visible components of this kind, on the object and below it.</summary>
    internal static List<T> Seen<T>(SceneObject from) where T : class
    {
        var found = new List<T>();
        from.CollectInChildren(found);
        return found;
    }

    /// <summary>Connects the player to a fake server that gives the test's answers.</summary>
    /// <param name="answer">Receives the request, such as "PUT user", and the fields of its form.</param>
    protected static void Reach(Func<string, ILookup<string, string>, WebAnswer> answer, string address = "ws://localhost:1") => Reach(
        request => answer($"{request.Method} {new Uri(request.Url).PathAndQuery[1..]}", request.Form.ToLookup(field => field.Name, field => field.Value)), address);

    /// <summary>Connects the player to a fake server whose answers depend on the whole request.</summary>
    /// <param name="other">The address of a server in another region, which doesn't answer; null if there is none.</param>
    protected static void Reach(Func<WebRequest, WebAnswer> answer, string address = "ws://localhost:1", string? other = null)
    {
        var (others, home) = (Web.Fake!, ServerCommunicationController.AddressOf(new(address)));
        Web.Fake = request => request.Url.StartsWith(home) ? answer(request) : others(request);
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("here", server.Cable.Connect) { Address = new(address) }];
        if (other != null)
            Multiplayer.Client.Regions = [.. Multiplayer.Client.Regions, new Region("there", new Cable(server.Cable.Open) { IsCut = true }.Connect) { Address = new(other) }];
        Pass(4);
        Assert.NotNull(ServerCommunicationController.Server);
    }

    /// <summary>Makes all web requests fail, except those for local files.</summary>
    internal static void CutOffWeb() => Web.Fake = request => new Uri(request.Url) is { IsFile: true } file
        ? new(200, File.ReadAllText(file.LocalPath))
        : new(0, []) { Error = "There is no server." };
}
