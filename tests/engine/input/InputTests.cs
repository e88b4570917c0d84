using System.Numerics;

namespace Skirmora.Engine.Tests;

public class InputTests : EngineTest
{
    static readonly Vector2 OnButton = new(640, 360), Beside = new(100, 100);

    readonly List<string> lines = [];
    readonly Button button;
    readonly Canvas canvas;

    public InputTests()
    {
        Screen.Resize(1280, 720);
        button = new Button
        {
            Size = new(200, 80),
            OnClick = () => lines.Add("click"),
            OnPress = () => lines.Add("press"),
            OnRelease = () => lines.Add("release"),
        };
        canvas = new Canvas { Children = { button } };
        Scenes.Current.Add(canvas);
    }

    string Told()
    {
        var told = string.Join(", ", lines);
        lines.Clear();
        return told;
    }

    [Fact]
    public void AClickShorterThanAFrameCounts()
    {
        Input.Press(OnButton);
        Input.Release(OnButton);
        Input.Press(OnButton);
        App.Frame();
        Assert.True(Input.Pointer is { WentDown: true, WentUp: true, IsTaken: true });
        Assert.Equal("press, release, click", Told());

        App.Frame();
        Assert.True(Input.Pointer is { WentDown: true, WentUp: false });
        App.Frame();
        Assert.True(Input.Pointer is { WentDown: false, WentUp: false });
        Input.Release(OnButton);
        Frames(2);
        Assert.Null(Input.Pointer);
    }

    [Fact]
    public void OnlyTheMouseMakesAButtonGrowWhereItIs()
    {
        (button.Picture, button.Place) = (Pictures.Missing, new(40, 20));
        var (place, scale) = (button.Position, button.Scale);
        Input.Move(OnButton);
        Frames(20);
        Assert.True(button.Scale.X > scale.X);
        Assert.True(Vector3.Distance(place, button.Position) < 0.01f);

        Input.Press(Beside, id: 7);
        Frames(20);
        Assert.Equal(scale, button.Scale);
        Input.Move(OnButton, id: 7);
        Frames(20);
        Assert.Equal(scale, button.Scale);

        Input.Answers = static _ => false;
        Input.Move(OnButton);
        Frames(20);
        Assert.Equal(scale, button.Scale);
    }

    [Fact]
    public void APressBesideAllControlsClearsTheSelectionBeforeTheRelease()
    {
        Input.Press(OnButton);
        Input.Release(OnButton);
        App.Frame();
        Assert.Same(button, Input.Selected);

        Input.Press(Beside);
        Input.Release(Beside);
        App.Frame();
        Assert.True(Input.Pointer is { WentUp: true, IsTaken: false });
        Assert.Null(Input.Selected);
    }

    [Fact]
    public void FingersKeepTheirIds()
    {
        Input.Press(OnButton, id: 7);
        App.Frame();
        Input.Press(Beside, id: 8);
        Input.Move(OnButton + Vector2.One, id: 7);
        App.Frame();
        Assert.Equal([7, 8], Input.Pointers.Select(pointer => pointer.Id));
        Assert.Equal(OnButton + Vector2.One, Input.Pointer!.Position);

        Input.Release(OnButton, id: 7);
        App.Frame();
        Assert.Equal("press, release, click", Told());
        App.Frame();
        Assert.Equal(8, Input.Pointer!.Id);
    }

    [Fact]
    public void AButtonIsOnlyClickedByAReleaseOnIt()
    {
        Input.Press(OnButton);
        Input.Move(Beside);
        App.Frame();
        Assert.False(button.IsHeld);
        Input.Move(OnButton);
        App.Frame();
        Assert.True(button.IsHeld);
        Input.Release(Beside);
        App.Frame();
        Assert.Equal("press, release", Told());

        Input.Press(OnButton);
        App.Frame();
        button.IsActiveSelf = false;
        Input.Release(OnButton);
        App.Frame();
        Assert.DoesNotContain("click", Told());
        Assert.Null(Input.Selected);
    }

    public static TheoryData<string, bool, string> Covers => new()
    {
        { "nothing", true, "press" },
        { "a picture", true, "press" },
        { "a blocker", true, "" },
        { "an invisible blocker", true, "press" },
        { "a blocker on a canvas below", true, "press" },
        { "a useless button", true, "" },
        { "a closed canvas", false, "" },
    };

    [Theory]
    [MemberData(nameof(Covers))]
    public void ThePressGoesToTheTopmostThatTakesIt(string cover, bool isTaken, string told)
    {
        var blocker = new Element { Stretch = Vector2.One, TakesPresses = true };
        switch (cover)
        {
            case "a picture": canvas.Children.Add(new Image { Stretch = Vector2.One }); break;
            case "a blocker": Scenes.Current.Add(new Canvas { Children = { blocker } }); break;
            case "an invisible blocker": canvas.Children.Add(blocker); blocker.Alpha = 0; break;
            case "a blocker on a canvas below": Scenes.Current.Add(new Canvas { Order = -1, Children = { blocker } }); break;
            case "a useless button": button.IsUsable = false; break;
            case "a closed canvas": canvas.IsOpenToPresses = false; break;
        }
        Input.Press(OnButton);
        App.Frame();
        Assert.Equal(told, Told());
        Assert.Equal(isTaken, Input.Pointer!.IsTaken);
        Assert.Equal(told != "", Input.Selected == button);
    }

    [Fact]
    public void KeysGoDownAndUpOnce()
    {
        Input.Press(Key.Escape);
        Input.Press(Key.Escape);
        Input.Release(Key.Escape);
        Input.Press(Key.Escape);
        App.Frame();
        Assert.True(Input.WentDown(Key.Escape) && Input.WentUp(Key.Escape) && !Input.IsDown(Key.Escape));
        App.Frame();
        Assert.True(Input.WentDown(Key.Escape) && !Input.WentUp(Key.Escape) && Input.IsDown(Key.Escape));
        App.Frame();
        Assert.True(!Input.WentDown(Key.Escape) && Input.IsDown(Key.Escape));
    }
}
