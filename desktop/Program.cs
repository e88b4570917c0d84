using System.Globalization;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

static class Program
{
    const string DefaultPicture = "shots/skirmora.png";

    static int Main(string[] words)
    {
        // A player's environment can switch culture data on, and with it other digits and calendars.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Terminal.ExplainCrashes();
        if (Options.Read(words, out var reason) is not { } options)
            return Fail(reason, Options.Help);
        if (options.WantsHelp)
            return Tell(Options.Help);
        if (!Directory.Exists(Content.Folder))
            return Fail($"The game's pictures, sounds and maps are missing. They belong in {Content.Folder}");

        if (options.IsDeveloper)
            (DebugController.IsDebugBuild, Log.Level) = (true, LogLevel.Debug);
        if (options.Size is { } size)
            Screen.Resize(size.Width, size.Height);
        if (options.Show is { } shown)
        {
            Registry.Fill();
            if (shown == "")
                return Tell(Gallery.List);
            if (!Gallery.Show(shown))
                return Fail($"Nothing is named '{shown}'.", Gallery.List);
        }
        try
        {
            return Play(Task.Run(() => OpenScene(options)), options);
        }
        catch (NoSuitableGraphicsDeviceException)
        {
            return Fail("The game needs OpenGL, which this machine doesn't offer. A newer graphics driver may help.");
        }
    }

    /// <summary>Builds everything that the first picture shows.</summary>
    static void OpenScene(Options options)
    {
        // The long lists of pictures are read in the background.
        Task.Run(() => Pictures.Names);
        var isGallery = options.Show != null;
        if (!isGallery)
        {
            Registry.Fill();
            Gallery.Show(Opening.Name);
        }
        // The gallery has its own profile, without the tutorial.
        Settings.Open(Path.Combine(Settings.UserFolder, options.Profile ?? (isGallery ? "gallery" : "")));
        Dice.SeedAll(options.Seed ?? Environment.TickCount);
        if (isGallery)
            FirstScene.OpenWithoutScreens(options.LevelWithoutTutorial ?? 1);
        else
        {
            FirstScene.InvitedBy = options.InvitedBy;
            FirstScene.Open(options.LevelWithoutTutorial);
            Multiplayer.Client.Regions = Servers.Choose(options.Server);
        }
        App.Frame(0);
    }

    static int Play(Task scene, Options options)
    {
        using var display = new Display(scene);
        if (!Sdl.HasDisplay)
            Console.WriteLine("There is no display, so the game plays a short scene off screen.");
        else if (options.Screenshot == null)
        {
            if (options.Size == null)
                display.FitBesideBars();
            display.Run();
            return 0;
        }
        return display.Rehearse(options.Screenshot ?? DefaultPicture, options.Seconds) ? 0 : 1;
    }

    static int Tell(string text)
    {
        Terminal.Write(text);
        return 0;
    }

    static int Fail(string reason, string details = "")
    {
        Terminal.Complain(reason, details);
        return 1;
    }
}
