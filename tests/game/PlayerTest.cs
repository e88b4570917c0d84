namespace Skirmora.Tests;

/// <summary>A test of one player's whole game, with a profile on the disk that the next start finds again.</summary>
public abstract class PlayerTest : GameTest
{
    /// <summary>All scenes and templates are the game's own, whatever the previous test put in their place.</summary>
    protected PlayerTest() => Registry.Fill();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("skirmora-").FullName;

    protected bool AsksForName { get; init; }

    protected bool Welcomes { get; init; }

    /// <summary>Nobody has played with the profile before.</summary>
    protected bool IsNewcomer { get; set; }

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

    /// <summary>Starts the program. Whatever it asks the web for arrives in the next frame.</summary>
    protected void Boot(int? levelWithoutTutorial = 1)
    {
        App.Restart();
        Lines.Clear();
        Machine.Language = "en";
        CutOffWeb();
        Settings.Open(Folder);
        // Otherwise the window that asks for a name and the welcome would cover the first main screen.
        if (!AsksForName)
            Settings.SetBool("WasAskedForName", true);
        if (!Welcomes)
            Settings.SetText("LastAppStartDialogTime", DateTime.Now.ToBinary().ToString());
        if (levelWithoutTutorial != null && !IsNewcomer)
            Veteran.Begin();
        FirstScene.Open(levelWithoutTutorial);
    }

    protected static void PressBack()
    {
        Input.Press(Key.Escape);
        Input.Release(Key.Escape);
        Pass(0.2);
    }

    /// <summary>Clicks the middle of the part that is visible.</summary>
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

    /// <summary>Puts everything in its place, as the window does before it draws.</summary>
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

    /// <summary>Connects the player to a server that answers requests as the test likes.</summary>
    /// <param name="answer">Receives the request, such as "PUT user", and the fields of its form.</param>
    protected static void Reach(Func<string, ILookup<string, string>, WebAnswer> answer, string address = "ws://localhost:1") => Reach(
        request => answer($"{request.Method} {new Uri(request.Url).PathAndQuery[1..]}", request.Form.ToLookup(field => field.Name, field => field.Value)), address);

    /// <summary>The same for a test that wants the raw requests.</summary>
    protected static void Reach(Func<WebRequest, WebAnswer> answer, string address = "ws://localhost:1")
    {
        var (others, home) = (Web.Fake!, ServerCommunicationController.AddressOf(new(address)));
        Web.Fake = request => request.Url.StartsWith(home) ? answer(request) : others(request);
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("here", server.Cable.Connect) { Address = new(address) }];
        Pass(4);
        Assert.NotNull(ServerCommunicationController.Server);
    }

    /// <summary>Only files on this machine can be read.</summary>
    internal static void CutOffWeb() => Web.Fake = request => new Uri(request.Url) is { IsFile: true } file
        ? new(200, File.ReadAllText(file.LocalPath))
        : new(0, []) { Error = "There is no server." };
}
