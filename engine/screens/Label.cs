using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Skirmora.Engine;

/// <summary>A text on a canvas. Only the window knows how much room it takes (<see cref="Measure"/>).</summary>
public partial class Label : Element
{
    string? measured;
    float width;

    public Label(string text = "") => Text = text;

    /// <summary>The text. Markup changes its look: <c>&lt;color=#ffcc00&gt;gold&lt;/color&gt;</c>, <c>&lt;size=20&gt;small&lt;/size&gt;</c>.</summary>
    public string Text { get; set; }

    /// <summary>Shows markup as it is written: for names and anything else that players typed.</summary>
    public bool IsPlain { get; set; }

    public Font Font { get; set; }

    /// <summary>The size in units. In every font, capital letters are 0.7 times this high.</summary>
    public float FontSize { get; set; } = 28;
    public Color Color { get; set; } = Color.White;

    /// <summary>The colour of the outline around the letters. Its thickness depends on the font size.</summary>
    public Color Outline { get; set; } = Color.Clear;

    /// <summary>Where the text sits within the label's rectangle.</summary>
    public Vector2 Align { get; set; } = Spot.Middle;

    /// <summary>Breaks lines that are longer than the rectangle is wide.</summary>
    public bool Wraps { get; set; }

    /// <summary>Makes the letters smaller until the text fits into the rectangle, if that has a size.</summary>
    public bool Fits { get; set; } = true;

    /// <summary>The share of the letters that is visible: less than 1 while a text is being typed out. For texts without an outline.</summary>
    public float Typed { get; set; } = 1;

    /// <summary>Bends a line of text: its letters stand on this curve, whose origin is the middle of the rectangle.</summary>
    public Bezier? Curve { get; set; }

    /// <summary>
    /// The position of a bright streak across the letters, from the left end of the rectangle (0) to the right end (1). Outside that range there is none.
    /// </summary>
    public float Glint { get; set; } = -1;

    /// <summary>Where the window keeps the label's typeset text.</summary>
    public object? Setting { get; set; }

    /// <summary>The length of the longest line as it appears, in units. It is measured once for each text.</summary>
    public float Width
    {
        get
        {
            if (!ReferenceEquals(Text, measured))
                (width, measured) = (MeasureLines(), Text);
            return Extent.X > 0 ? Math.Min(width, Extent.X) : width;
        }
    }

    /// <summary>Returns how wide a text would be in a label, in units. Set by the window; without a window the width is a guess.</summary>
    public static Func<Label, string, float> Measure { get; set; } = static (label, text) => text.Length * label.FontSize / 2;

    float MeasureLines()
    {
        if (IsPlain || Text.AsSpan().IndexOfAny('<', '\n') < 0)
            return Measure(this, Text);
        var longest = 0f;
        foreach (var line in Text.AsSpan().Split('\n'))
            longest = Math.Max(longest, MeasureLine(Text.AsSpan(line)));
        return longest;
    }

    float MeasureLine(ReadOnlySpan<char> line)
    {
        var seen = new Phrase(line.Length, 0);
        var (size, start) = (FontSize, 0);
        foreach (var place in Marks.EnumerateMatches(line))
        {
            seen.AppendFormatted(line[start..place.Index]);
            start = place.Index + place.Length;
            // The markup may come from a player, so the number may be invalid.
            if (line[place.Index..start] is ['<', 's', 'i', 'z', 'e', '=', .. var number, '>'] && uint.TryParse(number, CultureInfo.InvariantCulture, out var told))
                size = told;
        }
        seen.AppendFormatted(line[start..]);
        return Measure(this, Phrase.Of(seen)) * size / FontSize;
    }

    [GeneratedRegex("<[^>]*>")]
    static partial Regex Marks { get; }
}
