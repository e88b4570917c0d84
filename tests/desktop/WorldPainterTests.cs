using System.Numerics;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

/// <summary>Checks the pixel in the middle of the picture, where a magenta square stands on green ground.</summary>
[Collection("Display")]
public class WorldPainterTests(OneDisplay shared)
{
    static readonly Color Magenta = new(255, 0, 255), Green = new(0, 128, 0), Blue = new(0, 0, 255);

    Tint Middle(params Visual[] visuals) => Middle(visuals, default, []);

    /// <param name="place">Where the visuals are; the camera looks at the origin.</param>
    Tint Middle(Visual[] visuals, Vector3 place, SceneObject[] others)
    {
        var file = Path.GetTempFileName();
        try
        {
            shared.Do(display =>
            {
                App.Restart();
                Screen.Resize(100, 100);
                var camera = new Camera { Size = 5, Background = Green };
                Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { camera } });
                foreach (var visual in visuals)
                    Scenes.Current.Add(new SceneObject { LocalPosition = place, LocalScale = new(4), Components = { visual } });
                foreach (var other in others)
                    Scenes.Current.Add(other);
                App.Frame(0);
                display.Painter.Save(file);
            });
            return Bitmap.Read(file).Cut(new(50, 50, 1, 1))[0];
        }
        finally
        {
            File.Delete(file);
        }
    }

    static Sprite Square(Action<Sprite>? change = null)
    {
        var sprite = new Sprite { Picture = Pictures.Missing };
        change?.Invoke(sprite);
        return sprite;
    }

    [Fact]
    public void ASpriteIsTintedFlashesFadesAndDissolves()
    {
        AssertNear(Magenta, Middle(Square()));
        AssertNear(Blue, Middle(Square(sprite => sprite.Color = Blue)));
        AssertNear(Blue, Middle(Square(sprite => sprite.Flash = Blue)));
        AssertNear(new Color(128, 0, 255), Middle(Square(sprite => sprite.Flash = Blue.WithAlpha(0.5f))));
        AssertNear(new Color(128, 64, 128), Middle(Square(sprite => sprite.Alpha = 0.5f)));
        AssertNear(Green, Middle(Square(sprite => sprite.Alpha = 0)));
        AssertNear(Green, Middle(Square(sprite => sprite.Dissolved = 1)));
    }

    [Fact]
    public void ACanvasShowsAnotherPlaceOfTheWorld()
    {
        var place = new Vector3(300, 0, 200);
        AssertNear(Green, Middle([Square()], place, []));
        AssertNear(Magenta, Middle([Square()], place, [Over(place)]));
        AssertNear(Green, Middle([Square()], place, [Over(place + new Vector3(20, 0, 0))]));

        static Canvas Over(Vector3 center) => new() { Children = { new WorldView { Stretch = Vector2.One, Center = center, HalfHeight = 5 } } };
    }

    [Fact]
    public void WhatStandsCoversTheRingOnTheGround()
    {
        var ring = new Ring { Radius = 1, Width = 0.1f, Fill = Blue };
        AssertNear(Blue, Middle(ring));
        AssertNear(Magenta, Middle(Square(), new Ring { Radius = 1, Width = 0.1f, Fill = Blue }));
    }

    [Fact]
    public void AFrameOfMarchingArmiesLeavesNoGarbage() => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(320, 180);
        Registry.Fill();
        Gallery.Show(Opening.Name);
        // Load every picture that may appear, and let all lists grow to their final size before measuring.
        foreach (var name in Pictures.Names.Where(name => name.Split('/')[0] is "soldier" or "hero" or "effect" or "water"))
            display.Painter.Textures.Find(Pictures.Find(name));
        Play(display, 200);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(display, 100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });

    [Fact]
    public void AnIslandLeavesTheGraphicsMemoryWhenItIsNoLongerSeen() => shared.Do(display =>
    {
        const int longEnough = 1300;
        App.Restart();
        Screen.Resize(100, 100);
        var ground = new SceneObject { Components = { new Sprite("ground/magic-forest") } };
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera() } });
        Scenes.Current.Add(ground);
        Play(display, longEnough);
        var texture = display.Painter.Textures.Find(Pictures.Find("ground/magic-forest"));
        Assert.False(texture.IsDisposed);

        ground.Destroy();
        Play(display, longEnough);
        Assert.True(texture.IsDisposed);
        Assert.False(display.Painter.Textures.Find(Pictures.Find("ground/magic-forest")).IsDisposed);
    });

    [Fact]
    public void NobodyWaitsForThePictureOfAPlayerAndItLeavesWhenNoPlaceShowsIt() => shared.Do(display =>
    {
        var textures = display.Painter.Textures;
        var file = Content.Find("sprites/portraits.png")!;
        var (atFirst, later) = (PictureFile.Read(file)!, PictureFile.Read(file)!);
        Assert.Equal(1, textures.Find(atFirst).Width);
        textures.WaitForAll();
        var texture = textures.Find(atFirst);
        Assert.Equal(atFirst.Source.Width, texture.Width);

        for (var i = 0; i < 3; i++, Wait(textures))
            textures.Find(later);
        Assert.False(texture.IsDisposed);
        Wait(textures);
        Assert.True(texture.IsDisposed);
    });

    /// <summary>Waits long enough for unused pictures to be dropped.</summary>
    static void Wait(Textures textures)
    {
        Time.Real += 11;
        textures.FreeUnused();
    }

    static void Play(Display display, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Frame(1 / 60f);
            display.Painter.Paint();
        }
    }

    static void AssertNear(Color expected, Tint actual) =>
        Assert.True(Math.Abs(expected.R - actual.R) + Math.Abs(expected.G - actual.G) + Math.Abs(expected.B - actual.B) <= 6,
            $"expected {expected}, got {actual}");
}
