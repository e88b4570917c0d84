namespace Skirmora.Desktop;

static class Program
{
    const string DefaultPicture = "shots/skirmora.png";

    static int Main(string[] words)
    {
        if (Options.Read(words, out var reason) is not { } options)
        {
            Console.Error.WriteLine($"{reason}\n\n{Options.Help}");
            return 1;
        }
        if (options.WantsHelp)
        {
            Console.WriteLine(Options.Help);
            return 0;
        }

        Scenes.Register(Opening.Name, Opening.Build);
        Scenes.Load(Opening.Name);

        using var display = new Display();
        if (options.Screenshot == null && Sdl.HasDisplay)
        {
            display.Run();
            return 0;
        }
        if (!Sdl.HasDisplay)
            Console.WriteLine("There is no display, so the game plays a short scene off screen.");
        return display.Rehearse(options.Screenshot ?? DefaultPicture) ? 0 : 1;
    }
}
