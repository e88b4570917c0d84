using System.Globalization;
using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A line of text that the player types. While it has the focus, it handles every key except Tab.</summary>
public class TextField : Control
{
    /// <summary>The space on both sides of the text.</summary>
    const float Margin = 18;

    static readonly Color Ink = Color.Of(0x2A1C20), Selected = Color.Of(0x3EA3DB).WithAlpha(0.45f);

    readonly TypedText line = new();
    readonly Element room = new() { Stretch = Vector2.One, Size = new(-2 * Margin, -8), Clips = true };
    readonly Image selection = new() { Anchor = Spot.Left, Color = Selected };
    readonly Image cursor = new() { Anchor = Spot.Left, Pivot = Spot.Middle, Color = Ink };
    (string, int, int, bool, float) shown;
    double typedAt;

    public TextField(string picture = "panel/field") : base(picture)
    {
        Size = new(420, 76);
        Label = new() { Anchor = Spot.Left, Stretch = Vector2.One, Align = Spot.Left, FontSize = 38, Color = Ink, IsPlain = true, Fits = false };
        Hint = new() { Stretch = Vector2.One, Align = Spot.Left, FontSize = 34, Color = Ink.WithAlpha(0.5f) };
        foreach (var part in (Element[])[selection, Hint, Label, cursor])
            room.Children.Add(part);
        Children.Add(room);
    }

    /// <summary>Shows the text: its font, size and colour can be changed.</summary>
    public Label Label { get; }

    /// <summary>Shows the placeholder.</summary>
    public Label Hint { get; }

    public string Text
    {
        get => line.Text;
        set => line.Text = value;
    }

    /// <summary>Shown as long as there is no text.</summary>
    public string Placeholder
    {
        get => Hint.Text;
        set => Hint.Text = value;
    }

    /// <summary>The maximum number of characters.</summary>
    public int Limit
    {
        get => line.Limit;
        set => line.Limit = value;
    }

    /// <summary>Decides which characters may be typed. If not set, all may.</summary>
    public Func<char, bool>? Filter { get; set; }

    /// <summary>Changes typed and pasted text before it is filtered, for example to capitals.</summary>
    public Func<string, string>? Rewrite { get; set; }

    /// <summary>Called with the new text whenever the player has changed it.</summary>
    public Action<string>? OnChange { get; set; }

    /// <summary>Called with the text on Enter. If not set, Enter presses the button with <see cref="Button.Confirms"/>.</summary>
    public Action<string>? OnSubmit { get; set; }

    /// <summary>Called on Escape.</summary>
    public Action? OnCancel { get; set; }

    /// <summary>Whether the player is typing here.</summary>
    public bool HasFocus => Input.Focus == this;

    /// <summary>Lets the player type here, replacing any text that is already there.</summary>
    public void Focus()
    {
        Input.Focus = this;
        line.SelectAll();
        typedAt = Time.Real;
    }

    internal override void Press(Vector2 pixel)
    {
        Input.Focus = this;
        OnUsed.Raise(this);
        MoveCursor(IndexAt(pixel), Input.IsShift);
    }

    internal override void Follow(Vector2 pixel)
    {
        // The screen may have closed since the press.
        if (IsActive)
            MoveCursor(IndexAt(pixel), selects: true);
    }

    internal override void Release() { }

    void MoveCursor(int to, bool selects)
    {
        line.MoveTo(to, selects);
        typedAt = Time.Real;
    }

    /// <summary>The cursor position nearest to a pixel.</summary>
    int IndexAt(Vector2 pixel)
    {
        var x = Label.ToLocal(Lay(ToPoint(pixel))).X;
        var index = 0;
        while (index < Text.Length && (XAt(index) + XAt(line.Next(index))) / 2 < x)
            index = line.Next(index);
        return index;
    }

    float XAt(int index) => index == 0 ? 0 : Label.Measure(Label, Text[..index]);

    /// <summary>Copied texts can contain characters that nobody sees, such as a space without a width.</summary>
    static bool IsSeen(char letter) => char.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format);

    internal override void Take(string text)
    {
        text = Rewrite?.Invoke(text) ?? text;
        Change(() => line.Insert(string.Concat(text.Where(letter => IsSeen(letter) && Filter?.Invoke(letter) != false))));
    }

    /// <summary>Handles every key except Tab, so that typing never triggers anything else.</summary>
    internal override bool Take(Key key)
    {
        var selects = Input.IsShift;
        if (Input.IsControl)
            TakeCommand(key);
        else
            switch (key)
            {
                case Key.Enter or Key.SmallEnter when OnSubmit == null: KeyWays.Take(key); break;
                case Key.Enter or Key.SmallEnter: End(() => Tell(OnSubmit, Text)); break;
                case Key.Escape: End(() => Tell(OnCancel)); break;
                case Key.Backspace: Change(() => line.Erase(line.Previous(line.Cursor))); break;
                case Key.Delete: Change(() => line.Erase(line.Next(line.Cursor))); break;
                case Key.Left: MoveCursor(line.HasSelection && !selects ? line.Start : line.Previous(line.Cursor), selects); break;
                case Key.Right: MoveCursor(line.HasSelection && !selects ? line.End : line.Next(line.Cursor), selects); break;
                case Key.Home or Key.Up: MoveCursor(0, selects); break;
                case Key.End or Key.Down: MoveCursor(Text.Length, selects); break;
                case Key.Tab: return false;
            }
        return true;
    }

    void TakeCommand(Key key)
    {
        switch (key)
        {
            case Key.A: line.SelectAll(); break;
            case Key.C or Key.X when line.HasSelection:
                Clipboard.Write(Text[line.Start..line.End]);
                if (key == Key.X)
                    Change(() => line.Insert(""));
                break;
            case Key.V: Take(Clipboard.Read()); break;
        }
    }

    void Change(Action edit)
    {
        var before = Text;
        edit();
        typedAt = Time.Real;
        if (Text != before)
            Tell(OnChange, Text);
    }

    static void End(Action tell)
    {
        Input.Focus = null;
        tell();
    }

    public override void Arrange()
    {
        const double blink = 0.5;
        var isTyping = HasFocus;
        cursor.Alpha = isTyping && (Time.Real - typedAt) % (2 * blink) < blink ? 1 : 0;
        var now = (Text, line.Cursor, line.Start + line.End, isTyping, room.Extent.X * GetInParents<Canvas>()!.PixelsPerUnit);
        if (now == shown)
            return;
        shown = now;
        Label.Text = Text;
        Hint.Alpha = Text == "" ? 1 : 0;
        selection.Alpha = isTyping && line.HasSelection ? 1 : 0;
        var (start, end, at) = (XAt(line.Start), XAt(line.End), XAt(line.Cursor));
        // A long text is scrolled so that the cursor can be seen.
        var scrolled = isTyping ? Math.Clamp(-Label.Place.X, Math.Max(0, at - room.Extent.X + 4), at) : 0;
        Label.Place = new(-scrolled, 0);
        var height = Label.FontSize * 1.2f;
        (selection.Place, selection.Size) = (new(start - scrolled, 0), new(end - start, height));
        (cursor.Place, cursor.Size) = (new(at - scrolled + 1, 0), new(3, height));
    }
}
