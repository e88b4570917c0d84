using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;

namespace Skirmora.Desktop;

/// <summary>The window: drives the game's time and shows its scene.</summary>
sealed class Display : Game
{
    /// <summary>Frames in a second while the window is minimized, and where the driver doesn't wait for the screen, as in a virtual machine.</summary>
    const int MinimizedFrameLimit = 30, FreeFrameLimit = 60;

    readonly GraphicsDeviceManager graphics;
    readonly Speaker speaker = new();
    readonly Textures textures = new();
    readonly SleepWatch sleep = new(static () => SteadyClock.Now);
    readonly Stopwatch sinceLastFrame = new();
    readonly Task scene;
    readonly PosixSignalRegistration[] ends;
    InputWatch? input;
    WindowsWatch? windows;
    Notifier? notifier;
    Painter? painter;
    bool isRehearsing, isMinimized, hasShown, waitsForScreen;

    /// <param name="scene">Builds the first scene on another thread while the window opens; null if it already exists.</param>
    public Display(Task? scene = null)
    {
        LargeBlocks.ReturnEach();
        this.scene = ReadFirstPicture(scene ?? Task.CompletedTask);
        speaker.ReadEffects();
        // The machine shuts down, the terminal closes, or the player presses Ctrl+C there. The game ends as if its window had been closed.
        ends = [.. from signal in (PosixSignal[])[PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT] select PosixSignalRegistration.Create(signal, End)];
        graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = Screen.Width,
            PreferredBackBufferHeight = Screen.Height,
            HardwareModeSwitch = false,
        };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        Window.AllowUserResizing = true;
        Window.Title = "Skirmora";
        // A key that is held down is reported again and again.
        var held = Keys.None;
        Window.KeyUp += (_, key) => held = key.Key == held ? Keys.None : held;
        Window.KeyDown += (_, key) =>
        {
            if (key.Key == held)
                return;
            held = key.Key;
            if (held == Keys.F11)
                ToggleFullScreen();
            else if (held == Keys.F12)
                Screen.PictureWanted += static _ => { };
        };
    }

    /// <summary>
    /// Enlarges the window by the scale that the player has set for Windows, which leaves this to the programs. It always fits on the screen, with its title
    /// and beside the task bar.
    /// </summary>
    public void FitBesideBars()
    {
        var share = Sdl.Enlargement;
        // On Windows, the window opens in the middle of the whole screen, so it needs as much room above as the task bar has below.
        var title = share * (OperatingSystem.IsWindows() ? 48 : 40);
        if (Sdl.RoomBesideBars is var (width, height))
            share = Math.Min(share, Math.Min((float)width / Screen.Width, (height - title) / Screen.Height));
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = ((int)(share * Screen.Width), (int)(share * Screen.Height));
    }

    void ToggleFullScreen()
    {
        // The window gets this size back when it leaves the full screen.
        if (!graphics.IsFullScreen)
            (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (Screen.Width, Screen.Height);
        graphics.ToggleFullScreen();
    }

    void End(PosixSignalContext signal)
    {
        // A rehearsal has nothing to save, and doesn't look whether it should end.
        signal.Cancel = !isRehearsing;
        Exit();
    }

    async Task ReadFirstPicture(Task scene)
    {
        await scene;
        textures.BeginCover();
        UI.LogoAnimationCanvas.OnStartScenesLoadCompleted.Add(FreeWhatTheStartLeft);
    }

    /// <summary>
    /// Reading files and pictures leaves a lot of garbage, which would otherwise stay for minutes. Nobody is playing yet, so nobody notices the
    /// pause.
    /// </summary>
    static void FreeWhatTheStartLeft() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    /// <summary>Draws each frame. Created on first use, which needs the graphics device.</summary>
    public Painter Painter => painter ??= new Painter(GraphicsDevice, textures);

    /// <summary>Runs this many seconds of the game as fast as possible, without showing them, and then saves a screenshot. False if that fails.</summary>
    public bool Rehearse(string picture, float seconds)
    {
        const float frame = 1f / 60;
        isRehearsing = true;
        RunOneFrame();
        for (var time = 0f; time < seconds; time += frame)
            App.Frame(frame);
        return SavePicture(picture);
    }

    /// <summary>
    /// Shows an empty frame first: the window opens small and then grows, which the graphics driver only notices when the next frame is shown.
    /// </summary>
    protected override void BeginRun()
    {
        GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        GraphicsDevice.Present();
        scene.GetAwaiter().GetResult();
        input ??= new();
        if (OperatingSystem.IsWindows())
            windows ??= new(TickWhileHeld);
    }

    /// <summary>A frame while Windows holds up the window library, which therefore doesn't notice that the player is resizing the window.</summary>
    void TickWhileHeld()
    {
        var shown = GraphicsDevice.PresentationParameters;
        (shown.BackBufferWidth, shown.BackBufferHeight) = Sdl.SizeOf(Window.Handle);
        GraphicsDevice.Viewport = new(0, 0, shown.BackBufferWidth, shown.BackBufferHeight);
        Tick();
    }

    protected override void Update(GameTime time)
    {
        Screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        isMinimized = hasShown && Sdl.IsMinimized(Window.Handle);
        Desk.IsInFront = IsActive;
        notifier?.Follow();
        sleep.Frame();
        // Measured here, because the library caps its own value in long frames, while the other players' clocks keep running.
        var seconds = (float)sinceLastFrame.Elapsed.TotalSeconds;
        sinceLastFrame.Restart();
        App.Frame(seconds);
        input?.Follow();
        if (App.HasQuit)
            Exit();
    }

    /// <summary>Does everything that can wait until the first picture is on the screen.</summary>
    void FinishStart()
    {
        (hasShown, waitsForScreen) = (true, Sdl.WaitsForScreen);
        Log.Info($"The first picture came after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s.");
        var portrait = Pictures.Find("portrait/nurgrim");
        var sheet = Textures.Read(portrait.Sheet);
        if (sheet == Bitmap.Missing)
            return;
        var (icon, width, height) = (sheet.Cut(portrait.Source), portrait.Source.Width, portrait.Source.Height);
        Sdl.SetIcon(Window.Handle, icon, width, height);
        notifier = new(() => Sdl.BringToFront(Window.Handle), () => Sdl.AskForAttention(Window.Handle), Tmds.DBus.Protocol.DBusAddress.Session, icon, width, height);
        Desk.Notify = notifier.Show;
    }

    /// <summary>Saves what the player sees now. False if that is blank or can't be saved.</summary>
    bool SavePicture(string file)
    {
        file = Path.GetFullPath(file);
        try
        {
            if (Painter.Save(file))
            {
                Log.Info($"Picture: {file}");
                return true;
            }
            Log.Error($"The picture shows nothing: {file}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The picture can't be saved: {error.Message}");
        }
        return false;
    }

    /// <summary>A minimized window isn't drawn: nobody sees it, and many drivers no longer wait for the screen then.</summary>
    protected override bool BeginDraw()
    {
        if (!isMinimized)
            return base.BeginDraw();
        Painter.KeepReady();
        Follow();
        Rest();
        return false;
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        Rest();
    }

    /// <summary>Waits for the next frame, where the driver doesn't. The library would do so, too, but wakes up a thousand times a second to look at its clock.</summary>
    void Rest()
    {
        var limit = isMinimized ? MinimizedFrameLimit : Screen.FrameLimit > 0 || waitsForScreen ? Screen.FrameLimit : FreeFrameLimit;
        if (limit > 0 && 1.0 / limit - sinceLastFrame.Elapsed.TotalSeconds is > 0 and var seconds)
            Thread.Sleep(TimeSpan.FromSeconds(seconds));
    }

    void Follow()
    {
        textures.IsInBattle = GameController.Instance is { CurrentMatch: not GameController.MatchState.None };
        speaker.Follow();
        textures.ReadAhead();
    }

    protected override void Draw(GameTime time)
    {
        Painter.Paint();
        if (isRehearsing)
            return;
        // Done after drawing: the first frame has to wait for its textures, and music that was already playing would stall.
        Follow();
        if (!hasShown)
            FinishStart();
        if (Screen.PictureWanted is not { } tell)
            return;
        Screen.PictureWanted = null;
        var file = Path.Combine(Settings.UserFolder, "pictures", $"{DateTime.Now:yyyy-MM-dd HH.mm.ss.ff}.png");
        tell(SavePicture(file) ? file : null);
    }

    protected override void Dispose(bool disposing)
    {
        Array.ForEach(ends, static end => end.Dispose());
        input?.Dispose();
        windows?.Dispose();
        speaker.Dispose();
        base.Dispose(disposing);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (!App.HasQuit)
            App.Quit();
        base.OnExiting(sender, args);
    }
}
