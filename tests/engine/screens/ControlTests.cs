using System.Numerics;

namespace Skirmora.Engine.Tests;

public class ControlTests : EngineTest
{
    readonly List<string> told = [];
    readonly Canvas canvas = new();

    public ControlTests()
    {
        Screen.Resize(1600, 960);
        Scenes.Current.Add(canvas);
    }

    string Told()
    {
        var all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    TextField AddField()
    {
        var field = new TextField
        {
            Limit = 8,
            Filter = letter => letter != '!',
            OnChange = text => told.Add(text),
            OnSubmit = text => told.Add($"sent {text}"),
            OnCancel = () => told.Add("given up"),
        };
        canvas.Children.Add(field);
        return field;
    }

    static void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            Input.Press(key);
        foreach (var key in keys)
            Input.Release(key);
        App.Frame();
    }

    static void Click(Vector2 pixel)
    {
        Input.Press(pixel);
        Input.Release(pixel);
        App.Frame();
    }

    static Vector2 PixelOf(Element element) => element.GetInParents<Canvas>()!.ToPixel(element.PointAt(Spot.Middle));

    [Fact]
    public void WhileOneTypesKeysHaveNoOtherMeaning()
    {
        var field = AddField();
        Click(PixelOf(field));
        Input.Press(Key.W);
        Input.Type("w!");
        App.Frame();
        Assert.False(Input.IsDown(Key.W) || Input.WentDown(Key.W));
        Assert.Equal("w", Told());

        Press(Key.Escape);
        Assert.False(Input.WentDown(Key.Escape) || Input.WentUp(Key.Escape));
        Assert.Equal("given up", Told());
        Press(Key.Escape);
        Assert.True(Input.WentUp(Key.Escape));

        // W is still held down from the typing above, and a held key's repeated presses don't count.
        Input.Press(Key.W);
        App.Frame();
        Assert.False(Input.IsDown(Key.W));

        field.Focus();
        Press(Key.Enter);
        Assert.Equal("sent w", Told());
        Input.Type("nobody hears this");
        App.Frame();
        Assert.Equal("w", field.Text);
    }

    public static TheoryData<string, Key[][], string> Edits => new()
    {
        { "abcd", [[Key.Backspace]], "abc" },
        { "abcd", [[Key.Left], [Key.Left], [Key.Delete], [Key.Backspace]], "ad" },
        { "abcd", [[Key.Home], [Key.LeftShift, Key.Right], [Key.Delete]], "bcd" },
        { "abcd", [[Key.LeftControl, Key.A], [Key.LeftControl, Key.X], [Key.LeftControl, Key.V], [Key.LeftControl, Key.V]], "abcdabcd" },
        { "abcdef", [[Key.LeftControl, Key.A], [Key.LeftControl, Key.C], [Key.End], [Key.LeftControl, Key.V]], "abcdefab" },
        { "ab🐐", [[Key.Backspace]], "ab" },
        { "abcdefg🐐", [[Key.LeftShift]], "abcdefg" },
        { "", [[Key.Backspace], [Key.Delete], [Key.Left], [Key.Right]], "" },
    };

    [Theory]
    [MemberData(nameof(Edits))]
    public void ATextCanBeEdited(string typed, Key[][] keys, string text)
    {
        var field = AddField();
        field.Focus();
        Input.Type(typed);
        App.Frame();
        foreach (var together in keys)
            Press(together);
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void AHeldFieldMayClose()
    {
        var field = AddField();
        var pixel = PixelOf(field);
        Input.Press(pixel);
        App.Frame();
        field.Destroy();
        App.Frame();
        Input.Move(pixel + new Vector2(50, 0));
        Input.Release(pixel);
        App.Frame();
        Assert.Null(Input.Selected);
    }

    [Fact]
    public void ADropDownIsUsedByMouseAndKeysAndGoesWithItsScreen()
    {
        var dropDown = new DropDown { Choices = ["a", "b", "c"], OnChoose = choice => told.Add(choice.ToString()) };
        var screen = new Element { Stretch = Vector2.One, Children = { dropDown } };
        canvas.Children.Add(screen);

        Click(PixelOf(dropDown));
        Click(PixelOf(dropDown) + new Vector2(0, 38 + 10 + 64 + 32));
        Assert.Equal(("1", 1, false), (Told(), dropDown.Chosen, dropDown.IsOpen));

        Press(Key.Tab);
        Press(Key.Enter);
        Press(Key.Down);
        Press(Key.Escape);
        Assert.Equal(("", 1, false), (Told(), dropDown.Chosen, dropDown.IsOpen));
        Assert.False(Input.WentUp(Key.Escape));

        Click(PixelOf(dropDown));
        Press(Key.Down);
        Press(Key.Enter);
        Assert.Equal("2", Told());

        Frames(8);
        Click(PixelOf(dropDown));
        Assert.Equal(2, canvas.Children.Count);
        screen.IsActiveSelf = false;
        App.Frame();
        Assert.Single(canvas.Children);
    }

    [Fact]
    public void TabLeadsOnlyToWhatCouldBePressed()
    {
        Switch[] switches = [new() { Place = new(0, 200) }, new() { IsUsable = false }, new() { Place = new(0, -200) }];
        foreach (var each in switches)
        {
            each.Size = new(80, 40);
            each.OnChange = isOn => told.Add($"{Array.IndexOf(switches, each)} {isOn}");
            canvas.Children.Add(each);
        }
        Press(Key.Tab);
        Press(Key.Space);
        Press(Key.Tab);
        Press(Key.Space);
        Press(Key.Tab);
        Press(Key.Space);
        Assert.Equal("0 True, 2 True, 0 False", Told());

        canvas.Children.Add(new Element { Stretch = Vector2.One, TakesPresses = true });
        Press(Key.Tab);
        Assert.Equal("", Told());
    }

    [Fact]
    public void WhatAWindowCoversHearsNoKey()
    {
        Control[] below =
        [
            new Button { OnClick = () => told.Add("bought") },
            new Switch { OnChange = isOn => told.Add("switched") },
            new DropDown { Choices = ["a", "b"], OnChoose = choice => told.Add("chosen") },
            new TextField { OnChange = text => told.Add("typed"), OnSubmit = text => told.Add("sent") },
        ];
        foreach (var control in below)
        {
            control.Size = new(80, 40);
            canvas.Children.Add(control);
            Press(Key.Tab);
            if (control is DropDown)
                Press(Key.Enter);
            var window = new Canvas { Order = 1, Children = { new Element { Stretch = Vector2.One, TakesPresses = true } } };
            window.Children.Add(new Button { Size = new(80, 40), Confirms = true, OnClick = () => told.Add("OK") });
            Scenes.Current.Add(window);
            Frames(8);
            Press(Key.Down);
            Press(Key.Space);
            Input.Type("x");
            Press(Key.Enter);
            Assert.Equal("OK", Told());
            window.Destroy();
            control.Destroy();
            Frames(8);
        }
    }

    [Fact]
    public void EnterConfirmsWhatLiesOnTop()
    {
        Button Answer(string text) => new() { Size = new(80, 40), Confirms = true, OnClick = () => told.Add(text) };
        canvas.Children.Add(Answer("screen"));
        Press(Key.Enter);
        var panel = new Element { Stretch = Vector2.One, TakesPresses = true, Children = { Answer("panel") } };
        canvas.Children.Add(panel);
        Frames(8);
        Press(Key.Enter);
        Assert.Equal("screen, panel", Told());

        panel.Children[0].IsActiveSelf = false;
        Frames(8);
        Press(Key.Enter);
        Assert.Equal("", Told());
        Assert.True(Input.WentUp(Key.Enter));
    }

    [Fact]
    public void EnterInAFieldConfirmsUnlessTheFieldHasItsOwnUseForIt()
    {
        var field = new TextField();
        canvas.Children.Add(field);
        canvas.Children.Add(new Button { Place = new(0, 200), Size = new(80, 40), Confirms = true, OnClick = () => told.Add("button") });
        field.Focus();
        Press(Key.Enter);
        Assert.Equal("button", Told());
        field.OnSubmit = _ => told.Add("field");
        Frames(8);
        Press(Key.Enter);
        Assert.Equal("field", Told());
    }

    [Fact]
    public void HiddenRowsOfAListTakeNoPlace()
    {
        var list = new ScrollList { Size = new(400, 300) };
        for (var i = 0; i < 9; i++)
        {
            var number = i;
            list.Content.Children.Add(new Button { Size = new(300, 100), OnClick = () => told.Add(number.ToString()), IsActiveSelf = i is not (0 or 2 or 5) });
        }
        canvas.Children.Add(list);
        Click(PixelOf(list));
        Assert.Equal("3", Told());
        list.Show(8);
        Assert.Equal(300, list.Offset);
        Frames(9);
        Click(PixelOf(list));
        Assert.Equal("7", Told());
    }

    /// <summary>On a fine screen everything is larger, and so is what a hand trembles.</summary>
    [Theory]
    [InlineData(1600, 9, 8, true)]
    [InlineData(1600, 9, 20, false)]
    [InlineData(800, 9, 8, true)]
    [InlineData(3200, 9, 16, true)]
    [InlineData(1600, 3, 20, true)]
    public void ATremblingPressScrollsOnlyIfItGoesFarAndThereIsMore(int width, int rows, int slip, bool isClick)
    {
        Screen.Resize(width, width * 960 / 1600);
        var list = new ScrollList { Size = new(400, 300) };
        for (var i = 0; i < rows; i++)
            list.Content.Children.Add(new Button { Size = new(300, 100), OnClick = () => told.Add("row") });
        canvas.Children.Add(list);
        var middle = PixelOf(list);
        Input.Press(middle);
        Input.Move(middle + new Vector2(0, slip));
        Input.Release(middle + new Vector2(0, slip));
        Frames(2);
        Assert.Equal(isClick ? "row" : "", Told());
    }

    [Fact]
    public void AListScrollsByWheelAndDragAndClicksOnlyWhatIsMeant()
    {
        var list = new ScrollList { Size = new(400, 300) };
        for (var i = 0; i < 1000; i++)
        {
            var number = i;
            list.Content.Children.Add(new Button { Size = new(300, 100), OnClick = () => told.Add(number.ToString()) });
        }
        canvas.Children.Add(list);
        var middle = PixelOf(list);
        Click(middle);
        Assert.Equal("1", Told());

        // The list scrolls as far as the finger moves, and nothing is clicked on the way.
        Input.Press(middle);
        Input.Move(middle - new Vector2(0, 100));
        Input.Release(middle - new Vector2(0, 100));
        Frames(2);
        Assert.Equal(100, list.Offset);
        Click(middle);
        Assert.Equal("2", Told());

        Input.Roll(-1000);
        Frames(20);
        Assert.Equal(100 * 997, list.Offset);
        Click(middle);
        Assert.Equal("998", Told());
        Click(middle + new Vector2(0, 160));
        Assert.Equal("", Told());

        list.Show(0);
        Assert.Equal(0, list.Offset);
        Press(Key.PageDown);
        Frames(20);
        Assert.Equal(600, list.Offset);
    }
}
