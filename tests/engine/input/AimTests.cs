using System.Numerics;

namespace Skirmora.Engine.Tests;

/// <summary>If a click changes what is under the mouse, the second click of a double click must not press the new thing.</summary>
public class AimTests : EngineTest
{
    static readonly Vector2 Middle = new(640, 360), Near = new(646, 366), Farther = new(660, 360);

    readonly List<string> told = [];
    readonly Canvas canvas = new();
    readonly Element window;

    public AimTests()
    {
        Screen.Resize(1280, 720);
        window = new() { Stretch = Vector2.One, TakesPresses = true, IsActiveSelf = false, Children = { Button("next", () => { }) } };
        canvas.Children.Add(Button("first", () => window.IsActiveSelf = true));
        canvas.Children.Add(window);
        Scenes.Current.Add(canvas);
    }

    Button Button(string name, Action action, Cost cost = Cost.Nothing) => new()
    {
        Size = new(200, 80),
        Cost = cost,
        Confirms = true,
        OnClick = () =>
        {
            told.Add(name);
            action();
        },
    };

    static void Click(Vector2 pixel, long id = 0)
    {
        Input.Press(pixel, id);
        App.Frame();
        Input.Release(pixel, id);
        App.Frame();
    }

    [Theory]
    [InlineData("at once", false)]
    [InlineData("near by", false)]
    [InlineData("with a finger", false)]
    [InlineData("with a finger, farther off", false)]
    [InlineData("later", true)]
    [InlineData("farther off", true)]
    [InlineData("after a turn of the wheel", true)]
    [InlineData("through what lay over it", true)]
    public void WhatHasJustComeUnderARestingPointerAnswersNothing(string how, bool answers)
    {
        var finger = how.StartsWith("with a finger") ? 7 : 0;
        Click(Middle, finger);
        Frames(how == "later" ? 8 : 2);
        if (how == "after a turn of the wheel")
            Input.Roll(1);
        if (how != "through what lay over it")
            Click(how == "near by" ? Near : how.EndsWith("farther off") ? Farther : Middle, finger);
        else
            Input.ClickThrough(Middle);
        Frames(2);
        Assert.Equal(answers ? ["first", "next"] : ["first"], told);
    }

    [Fact]
    public void TheFieldBelowAClosedWindowHearsNothingEither()
    {
        canvas.Children.Add(new Element { Stretch = Vector2.One, TakesPresses = true, Children = { Button("close", () => canvas.IsActiveSelf = false) } });
        Click(Middle);
        Frames(2);
        Input.Press(Middle);
        App.Frame();
        Assert.Null(Input.Pointer);
        Input.Release(Middle);
        Frames(8);
        Input.Press(Middle);
        App.Frame();
        Assert.True(Input.Pointer is { IsTaken: false });
    }

    [Fact]
    public void WhatCostsSomethingIsPaidOnceHoweverOftenItIsClickedAtOnce()
    {
        canvas.Children.Add(Button("paid", () => { }, Cost.Money));
        for (var click = 0; click < 5; click++, Frames(3))
            Click(Middle);
        Assert.Equal(["paid"], told);
        Frames(8);
        Click(Middle);
        Assert.Equal(2, told.Count);
    }

    /// <summary>For example, an upgrade is bought where a button to finish it at once then appears, or a price appears where a button led to the shop.</summary>
    /// <param name="pause">The number of frames between two clicks. Slow hands need half a second.</param>
    [Theory]
    [InlineData(3, Cost.Money)]
    [InlineData(8, Cost.Money)]
    [InlineData(3, Cost.Nothing)]
    [InlineData(8, Cost.Nothing)]
    public void WhoeverGoesOnClickingPaysForNothingThatAppearsThere(int pause, Cost before)
    {
        canvas.Children.Add(Button("next", () => { }, Cost.Money));
        Button first = null!;
        canvas.Children.Add(first = Button("first", () => first.IsActiveSelf = false, before));
        for (var click = 0; click < 12; click++, Frames(pause))
            Click(Middle);
        Assert.Equal(["first"], told);
        Frames(20);
        Click(Middle);
        Assert.Equal(["first", "next"], told);
    }

    /// <summary>Whoever wants an upgrade at once presses the button to finish it as soon as it is there. It looks disabled for as long as it ignores that.</summary>
    /// <param name="delay">The number of frames after the payment until the button appears.</param>
    /// <param name="pause">The number of frames before each press on it.</param>
    [Theory]
    [InlineData(0, 12)]
    [InlineData(14, 5)]
    public void WhoeverMeansToPayForWhatAppearsThereIsHeard(int delay, int pause)
    {
        var (next, elsewhere) = (Button("next", () => { }, Cost.Money), Button("elsewhere", () => { }, Cost.Money));
        next.Wear("button/green");
        elsewhere.Wear("button/green");
        elsewhere.Place = new(400, 0);
        next.IsActiveSelf = false;
        canvas.Children.Add(next);
        canvas.Children.Add(elsewhere);
        Button paid = null!;
        canvas.Children.Add(paid = Button("paid", () => paid.IsActiveSelf = false, Cost.Money));
        Click(Middle);
        Frames(delay);
        next.IsActiveSelf = true;
        for (var click = 0; click < 2; click++)
        {
            Frames(pause);
            var look = next.Look!.Name;
            Assert.Equal("button/green/normal", elsewhere.Look!.Name);
            Click(Middle);
            Assert.Equal(look == "button/green/disabled" ? ["paid"] : ["paid", "next"], told);
        }
        Assert.Equal(2, told.Count);
    }

    /// <summary>The button to the shop lies where other screens have their X.</summary>
    [Fact]
    public void WhatCostsOnlyTimeRespondsSoonAndNeverLooksDisabled()
    {
        var shop = Button("shop", () => { }, Cost.Time);
        shop.Wear("button/green");
        canvas.Children.Add(shop);
        Button close = null!;
        canvas.Children.Add(close = Button("close", () => close.IsActiveSelf = false));
        for (var click = 0; click < 4; click++, Frames(5))
        {
            Click(Middle);
            Assert.NotEqual("button/green/disabled", shop.Look!.Name);
        }
        Assert.Equal(["close", "shop"], told);
    }

    /// <summary>The hand may tremble over the edge before it presses, from where there is nothing.</summary>
    [Fact]
    public void WhatCostsSomethingIsAlsoPaidOnceAtItsEdge()
    {
        canvas.Children.Add(Button("paid", () => { }, Cost.Money));
        Input.Move(new(562, 360));
        Frames(8);
        for (var click = 0; click < 3; click++, Frames(3))
            Click(new(570, 360));
        Assert.Equal(["paid"], told);
    }

    /// <summary>Half a second lies between the presses of a slow double click, more for some hands. Buying the same thing again needn't take as long.</summary>
    [Theory]
    [InlineData(12, false, "paid")]
    [InlineData(12, true, "paid, paid")]
    [InlineData(20, false, "paid, next")]
    public void ASlowDoubleClickDoesntPayForWhatAppearsInItsPlace(int frames, bool stays, string expected)
    {
        canvas.Children.Add(Button("next", () => { }, Cost.Money));
        Button paid = null!;
        canvas.Children.Add(paid = Button("paid", () => paid.IsActiveSelf = stays, Cost.Money));
        Click(Middle);
        Frames(frames);
        Click(Middle);
        Assert.Equal(expected, string.Join(", ", told));
    }

    /// <summary>A player who is waiting for a button presses again and again until it responds.</summary>
    /// <param name="isCovered">Whether something lies there until the button appears. Otherwise, there is nothing.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverIsTooEarlyIsHeardWithoutAPause(bool isCovered)
    {
        canvas.IsActiveSelf = false;
        var cover = new Element { Size = new(300, 300), TakesPresses = true, IsActiveSelf = isCovered };
        var paid = Button("paid", () => { }, Cost.Money);
        paid.IsActiveSelf = false;
        Scenes.Current.Add(new Canvas { Children = { cover, paid } });
        for (var click = 0; click < (isCovered ? 5 : 4) && told.Count == 0; click++, Frames(5))
        {
            Click(Middle);
            if (click == 1)
                (cover.IsActiveSelf, paid.IsActiveSelf) = (false, true);
        }
        Assert.Equal(["paid"], told);
    }

    [Fact]
    public void EnterTwiceConfirmsOnlyWhatWasThere()
    {
        for (var press = 0; press < 2; press++, Frames(3))
        {
            Input.Press(Key.Enter);
            Input.Release(Key.Enter);
        }
        Assert.Equal(["first"], told);
        Frames(8);
        Input.Press(Key.Enter);
        App.Frame();
        Assert.Equal(["first", "next"], told);
    }
}
