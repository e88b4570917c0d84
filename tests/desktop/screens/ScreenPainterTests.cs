using System.Numerics;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

[Collection("Display")]
public class ScreenPainterTests(OneDisplay shared)
{
    [Theory]
    [InlineData("Olaf", false, 1)]
    [InlineData("A sentence that is far too long for its line", false, 1)]
    [InlineData("A sentence that is far too long for its line", true, 3)]
    [InlineData("Donaudampfschifffahrtsgesellschaft", true, 1)]
    [InlineData("two\nlines", false, 2)]
    [InlineData("<size=60>Large</size> <color=#ff0000>and small</color>", true, 2)]
    public void ATextKeepsToTheMiddleOfItsRoom(string text, bool wraps, int lines) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        var label = new Label(text) { Size = new(300, 120), FontSize = 40, Wraps = wraps, Outline = Color.Black };
        Scenes.Current.Add(new Canvas { Children = { label } });
        display.Painter.Paint();

        var letters = ((SetText)label.Setting!).Letters.Where(letter => !letter.IsOutline).ToList();
        var (left, right) = (letters.Min(letter => letter.Place.X), letters.Max(letter => letter.End.X));
        Assert.InRange(left, 0, 150);
        Assert.InRange(right, 300 - left - 4, 300 - left + 4);
        // The text must fit into the label's height of 120. Only accents and tails of letters may stick out a little.
        Assert.InRange(letters.Min(letter => letter.Place.Y), -8, 60);
        Assert.InRange(letters.Max(letter => letter.End.Y), 60, 128);
        Assert.Equal(lines, 1 + letters.Zip(letters.Skip(1)).Count(pair => pair.Second.Place.X < pair.First.Place.X - 10));
    });

    /// <summary>A server can send a text without spaces.</summary>
    [Fact]
    public void AWordStaysInItsRoomHoweverLongItIs() => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        var label = new Label($"News: {new string('W', 400)}") { Size = new(300, 400), FontSize = 40, Wraps = true };
        Scenes.Current.Add(new Canvas { Children = { label } });
        display.Painter.Paint();
        var letters = ((SetText)label.Setting!).Letters;
        Assert.True(letters.Count >= 400);
        Assert.All(letters, one => Assert.True(one.Place.X >= -2 && one.End.X <= 302 && one.Place.Y >= 0 && one.End.Y <= 400));
    });

    [Theory]
    [InlineData("Ouvre tous tes coffres !", 2)]
    [InlineData("La carte « Or »", 4)]
    [InlineData("Le forgeron finit dans 3<size=20>m</size>\u00a059<size=20>s</size> !", 6)]
    public void AMarkStaysWithItsWordHoweverWideTheLineIs(string text, int together) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        for (var width = 200; width < 600; width += 5)
        {
            var label = new Label(text) { Size = new(width, 400), FontSize = 40, Wraps = true };
            Scenes.Current.Add(new Canvas { Children = { label } });
            display.Painter.Paint();
            var places = ((SetText)label.Setting!).Letters.Select(letter => letter.Place.X).TakeLast(together).ToList();
            Assert.Equal(places.Order(), places);
        }
    });

    /// <summary>Outlined words run together if there is only one pixel between them.</summary>
    [Theory]
    [InlineData(' ')]
    [InlineData('\u00a0')]
    public void InASmallWindowWordsKeepTheirGaps(char space) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(450, 800);
        Assert.InRange(EndOf($"l{space}l") - EndOf("ll"), 2, 10);

        float EndOf(string text)
        {
            var label = new Label(text) { Size = new(400, 40), Align = Spot.Left, FontSize = 20 };
            Scenes.Current.Add(new Canvas { Children = { label } });
            display.Painter.Paint();
            return ((SetText)label.Setting!).Letters[^1].End.X;
        }
    });

    [Fact]
    public void NoShortWordIsLeftAloneInTheLastLine() => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        for (var width = 240; width < 600; width += 5)
        {
            var label = new Label("Your points stay as they are") { Size = new(width, 400), FontSize = 40, Wraps = true };
            Scenes.Current.Add(new Canvas { Children = { label } });
            display.Painter.Paint();
            // The end of "they" must be on the same line as "are".
            var places = ((SetText)label.Setting!).Letters.Select(letter => letter.Place.X).TakeLast(4).ToList();
            Assert.Equal(places.Order(), places);
        }
    });

    /// <summary>In a narrow window, whole pages are enlarged.</summary>
    [Fact]
    public void AnEnlargedTextIsAsSharpAsALargeOne() => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        var label = new Label("Choose a card") { Size = new(300, 40), FontSize = 20 };
        var page = new Element { Children = { label } };
        Scenes.Current.Add(new Canvas { Children = { page } });
        float SizeAt(float scale)
        {
            page.LocalScale = new(scale);
            display.Painter.Paint();
            return ((SetText)label.Setting!).Made.FontSize;
        }

        var usual = SizeAt(1);
        // While the page grows, its texts aren't typeset again in every frame.
        Assert.Equal([usual, usual, usual, 2 * usual], [SizeAt(1.3f), SizeAt(1.7f), SizeAt(2), SizeAt(2)]);
    });

    /// <summary>The battle button's label pulsates all the time, also while the player drags the window's edge.</summary>
    [Fact]
    public void ALabelThatNeverRestsIsSharpOnceTheWindowHasGrown() => shared.Do(display =>
    {
        App.Restart();
        var label = new Label("BATTLE!") { Size = new(300, 40), FontSize = 20 };
        Scenes.Current.Add(new Canvas { Children = { label } });
        float SizeAt(int height, float scale)
        {
            Screen.Resize(height * 2, height);
            label.LocalScale = new(scale);
            display.Painter.Paint();
            return ((SetText)label.Setting!).Made.FontSize;
        }

        var usual = SizeAt(480, 1);
        Assert.Equal(
            [usual, usual, usual, 2 * usual, 2 * usual],
            [SizeAt(480, 1.03f), SizeAt(720, 1.04f), SizeAt(960, 1.05f), SizeAt(960, 1.04f), SizeAt(960, 1.03f)]);
    });

    [Fact]
    public void WhatCannotBeDrawnIsMissingAlone() => shared.Do(display =>
    {
        App.Restart();
        var since = DateTime.UtcNow;
        var (broken, whole) = (new Label("half an emoji: \ud83d") { Size = new(300, 120) }, new Label("Olaf") { Size = new(300, 120) });
        Scenes.Current.Add(new Canvas { Children = { broken, whole } });
        Paint(display, 3);
        Assert.NotEmpty(((SetText)whole.Setting!).Letters);
        // The error is logged once, not in each frame.
        Assert.Single(Log.Recent, line => line.Time >= since && line.Level == LogLevel.Error);
    });

    [Fact]
    public void AFigureIsSeenThoughItsElementHasNoSize() => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(100, 100);
        Scenes.Current.Add(new Canvas { Children = { new Image { Picture = Pictures.Missing, IsFigure = true, Size = Vector2.Zero } } });
        var file = Path.GetTempFileName();
        Assert.True(display.Painter.Save(file));
        File.Delete(file);
    });

    [Theory]
    [InlineData(50)]
    [InlineData(27)] // Its ends must shrink to fit.
    public void ABarIsAsThickWhenItIsHalfFull(int height) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        int ThicknessAt(float fill)
        {
            Scenes.Current.Add(new Canvas
            {
                Children = { new Image { Stretch = Vector2.One, Color = Color.Black }, new Image("bar/green") { Size = new(200, height), Fill = fill } },
            });
            App.Frame();
            display.Painter.Textures.WaitForAll();
            var file = Path.GetTempFileName();
            display.Painter.Save(file);
            var column = Bitmap.Read(file).Cut(new(750, 0, 1, 960));
            File.Delete(file);
            return Enumerable.Range(0, 960).Count(y => column[y].G > 60);
        }
        Assert.Equal(ThicknessAt(1), ThicknessAt(0.5f));
    });

    /// <param name="offset">How far the list is scrolled.</param>
    [Theory]
    [InlineData(0, true, false)]
    [InlineData(400, false, false)]
    [InlineData(9999, false, true)]
    public void RowsFadeAwayOnlyWhereMoreFollow(float offset, bool isWholeAbove, bool isWholeBelow) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1600, 960);
        var list = new ScrollList { Stretch = Vector2.One, Offset = offset };
        for (var i = 0; i < 3; i++)
            list.Content.Children.Add(new Image { Size = new(400, 600) });
        Scenes.Current.Add(new Canvas { Children = { list } });
        App.Frame();
        var file = Path.GetTempFileName();
        display.Painter.Save(file);
        var column = Bitmap.Read(file).Cut(new(780, 0, 1, 960));
        File.Delete(file);
        Assert.Equal((isWholeAbove, 255, isWholeBelow), (column[1].R == 255, column[480].R, column[958].R == 255));
    });

    [Fact]
    public void AScreenThatStandsStillCostsNoMemory() => shared.Do(display =>
    {
        App.Restart();
        var label = new Label("<size=20>small</size> and large") { Size = new(300, 120), Wraps = true };
        Scenes.Current.Add(new Canvas
        {
            Children =
            {
                new Image("panel/wood") { Stretch = Vector2.One, Children = { label } },
                new Image("icon/bomb") { Fill = 0.3f, FillWay = FillWay.Clockwise },
                new Grid { Children = { new Button("button/green"), new Button("button/red") { IsUsable = false } } },
                new TextField { Text = "Olaf" },
                new ScrollList { Size = new(300, 100), Content = { Children = { new DropDown { Choices = ["a", "b"] }, new Switch() } } },
            },
        });
        Paint(display, 1);
        display.Painter.Textures.WaitForAll();
        Paint(display, 20);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Paint(display, 100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        label.Text = "now something else";
        Paint(display, 1);
        Assert.NotEqual(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });

    static void Paint(Display display, int times)
    {
        for (var i = 0; i < times; i++)
        {
            App.Frame();
            display.Painter.Paint();
        }
    }
}
