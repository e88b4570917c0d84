using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework.Graphics;
using Skirmora.Desktop;
using Xna = Microsoft.Xna.Framework;

namespace Skirmora.Bench;

/// <summary>
/// A frame with eight armies of 3,000 soldiers on the march, both in a usual window and in one so large that it needs the sheets of double size. It may
/// cost the drawing thread 1.5 times as much as drawing only the sprites with the window library, and leaves no garbage.
/// </summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    const int Armies = 8, SoldiersOfAnArmy = 375, TargetWidth = 16, TargetHeight = 9;

    readonly record struct Drawn(Texture2D Texture, Xna.Vector2 Place, Xna.Rectangle Source, Xna.Vector2 Pivot, float Scale);

    static Xna.Matrix ToTarget => Xna.Matrix.CreateScale(TargetWidth / (float)Screen.Width, TargetHeight / (float)Screen.Height, 1);

    readonly List<Drawn> sprites = [];
    Display display = null!;
    SpriteBatch batch = null!;

    [Params(720, 4320)]
    public int Height { get; set; }

    [GlobalSetup]
    public void Build()
    {
        App.Restart();
        display = new();
        display.RunOneFrame();
        Screen.Resize(Height * TargetWidth / TargetHeight, Height);
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 90 } } });
        string[] colors = ["blue", "brown", "orange", "purple", "yellow", "green", "cyan", "pink"];
        for (var army = 0; army < Armies; army++)
            AddArmy(colors[army], new(army % 4 * 50 - 75, 0, army / 4 * 80 - 40));

        // The target is small, so that the time for filling pixels isn't measured.
        display.GraphicsDevice.SetRenderTarget(new RenderTarget2D(display.GraphicsDevice, TargetWidth, TargetHeight));
        batch = new SpriteBatch(display.GraphicsDevice);
        Frame();
        display.Painter.Textures.WaitForAll();
        foreach (var visual in Visuals.InView)
            if (visual is Sprite { Picture: { } picture })
                sprites.Add(Straight(picture, Camera.Main!.ToScreen(visual.Object.Position)));
        if (sprites.Count != Armies * SoldiersOfAnArmy)
            throw new InvalidOperationException($"{sprites.Count} soldiers are in view.");
    }

    static void AddArmy(string color, Vector3 place)
    {
        var march = new March(Figure.Find($"soldier/{color}"), SoldiersOfAnArmy, speed: 9, place, new(9, 9));
        Scenes.Current.Add(new SceneObject(color) { Components = { new Glider(), march, new Ring { Radius = march.Radius } } });
    }

    Drawn Straight(Picture picture, Vector2 place) => new(
        display.Painter.Textures.Find(picture), place, new(picture.Source.X, picture.Source.Y, picture.Source.Width, picture.Source.Height),
        picture.Pivot, Camera.Main!.PixelsPerUnit / picture.PixelsPerUnit);

    [Benchmark(Baseline = true, Description = "sprites straight through the library")]
    public void Sprites()
    {
        batch.Begin(transformMatrix: ToTarget);
        foreach (var sprite in sprites)
            batch.Draw(sprite.Texture, sprite.Place, sprite.Source, Xna.Color.White, 0, sprite.Pivot, sprite.Scale, SpriteEffects.None, 0);
        batch.End();
    }

    [Benchmark(Description = "the whole frame")]
    public void Frame()
    {
        App.Frame(1 / 60f);
        display.Painter.Paint();
    }

    [Benchmark(Description = "drawing alone")]
    public void Paint() => display.Painter.Paint();
}
