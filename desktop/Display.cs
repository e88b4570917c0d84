using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;

namespace Skirmora.Desktop;

/// <summary>The window: lets the game's time pass and shows what its scene holds.</summary>
sealed class Display : Game
{
    readonly GraphicsDeviceManager graphics;
    Painter? painter;

    public Display()
    {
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
        Window.KeyDown += (_, key) =>
        {
            if (key.Key == Keys.F11)
                graphics.ToggleFullScreen();
        };
    }

    /// <summary>Draws the picture; there from the first frame on.</summary>
    public Painter Painter => painter ??= new Painter(GraphicsDevice);

    protected override void Update(GameTime time)
    {
        Screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        App.Frame((float)time.ElapsedGameTime.TotalSeconds);
        if (App.HasQuit)
            Exit();
    }

    protected override void Draw(GameTime time) => Painter.Paint();

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (!App.HasQuit)
            App.Quit();
        base.OnExiting(sender, args);
    }
}
