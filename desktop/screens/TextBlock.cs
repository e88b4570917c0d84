namespace Skirmora.Desktop;

/// <summary>A text broken into lines at one size. All measures are in pixels.</summary>
sealed class TextBlock
{
    /// <summary>Nobody can read smaller letters, so texts don't shrink any further.</summary>
    public const int SmallestSize = 8;

    readonly Fonts fonts;
    readonly SetText.Order order;
    readonly int size;
    readonly float room;

    public TextBlock(Fonts fonts, SetText.Order order, List<Run> runs, int size)
        : this(fonts, order, runs, size, order.Wraps && order.Room.X > 0 ? order.Room.X : float.PositiveInfinity) { }

    /// <param name="room">The maximum length of a line.</param>
    TextBlock(Fonts fonts, SetText.Order order, List<Run> runs, int size, float room)
    {
        (this.fonts, this.order, this.size, this.room) = (fonts, order, size, room);
        Lines.Add(new(size));
        for (var i = 0; i < runs.Count; i++)
            Add(runs[i], WidthOfWordAfter(runs, i));
    }

    public List<TextLine> Lines { get; } = [];

    /// <summary>From the top of the capitals in the first line to the baseline of the last one.</summary>
    public float Height => Lines.Sum(line => line.Size) * EvenFont.LineHeight - Lines[0].Size * (EvenFont.LineHeight - EvenFont.Capitals);

    /// <summary>Whether the text fits into a rectangle. A width or height of 0 means that there is no limit.</summary>
    public bool Fits(Vector2 rectangle) =>
        (rectangle.X <= 0 || Lines.TrueForAll(line => line.Width <= rectangle.X)) && (rectangle.Y <= 0 || Height <= rectangle.Y);

    /// <summary>The same text in the same number of lines, but without a single short word in the last one.</summary>
    public TextBlock Balance(List<Run> runs)
    {
        var balanced = this;
        while (balanced.EndsAlone)
        {
            var narrower = new TextBlock(fonts, order, runs, size, balanced.Width - 1);
            if (narrower.Lines.Count > Lines.Count || narrower.Width >= balanced.Width)
                break;
            balanced = narrower;
        }
        return balanced;
    }

    float Width => Lines.Max(line => line.Width);

    bool EndsAlone => Lines[^1].GoesOn && Lines[^1].Width < Width / 3;

    int SizeOf(Run run) => run.Size is { } units ? Math.Max(1, (int)MathF.Round(units * order.PixelsPerUnit * size / order.FontSize)) : size;

    /// <summary>If the run's last word continues in the next runs, like "5m" with a small m, the width of that continuation; otherwise 0.</summary>
    float WidthOfWordAfter(List<Run> runs, int last)
    {
        var width = 0f;
        foreach (var run in runs.Skip(last + 1))
        {
            var paragraph = run.Text.Split('\n')[0];
            var end = FindEndOfWord(paragraph, 0);
            width += Measure(paragraph[..end], SizeOf(run));
            if (end < run.Text.Length)
                break;
        }
        return width;
    }

    /// <param name="tail">The width of the rest of the run's last word, which follows in other runs.</param>
    void Add(Run run, float tail)
    {
        var paragraphs = run.Text.Split('\n');
        for (var i = 0; i < paragraphs.Length; i++)
        {
            if (i > 0)
                Lines.Add(new(size));
            Add(paragraphs[i], SizeOf(run), run.Color, i == paragraphs.Length - 1 ? tail : 0);
        }
    }

    /// <summary>Fills up the last line, and continues in new ones until no words are left.</summary>
    void Add(string text, int letterSize, Color? color, float tail)
    {
        while (text != "")
        {
            var line = Lines[^1];
            var end = Split(text, letterSize, room - line.End, tail, line.IsWithinWord ? FindEndOfWord(text, 0) : 0, isFirst: line.Pieces.Count == 0);
            if (end > 0)
            {
                var part = text[..end];
                line.Add(new(part, letterSize, color, Measure(part, letterSize), Measure(part.TrimEnd(' '), letterSize)));
            }
            if (end == text.Length)
                return;
            text = text[end..].TrimStart(' ');
            Lines.Add(new(size) { GoesOn = true });
        }
    }

    /// <summary>
    /// How much of the text fits into the rest of a line: as many words as there is room for, but at least one in an empty line. If that word is too long
    /// even in the smallest letters, it is broken.
    /// </summary>
    /// <param name="end">The text up to here continues the last word of the line.</param>
    int Split(string text, int letterSize, float rest, float tail, int end, bool isFirst)
    {
        while (end < text.Length)
        {
            var next = FindEndOfWord(text, end + 1);
            var width = Measure(text[..next], letterSize) + (next == text.Length && text[^1] != ' ' ? tail : 0);
            if (width > rest && !(isFirst && end == 0))
                break;
            if (width > room && size <= SmallestSize)
                return BreakWord(text[..next], letterSize);
            end = next;
        }
        return end;
    }

    /// <summary>How much of the word fits into a line, but at least one letter.</summary>
    int BreakWord(string word, int letterSize)
    {
        var end = 0;
        foreach (var letter in word.EnumerateRunes())
        {
            var next = end + letter.Utf16SequenceLength;
            if (end > 0 && Measure(word[..next], letterSize) > room)
                break;
            end = next;
        }
        return end;
    }

    /// <summary>In French there is a space before marks such as !, but a line is never broken there.</summary>
    static int FindEndOfWord(string text, int start)
    {
        var end = text.IndexOf(' ', start);
        while (end >= 0 && end + 1 < text.Length && ((end > 0 && text[end - 1] == '«') || "!?:;»%…".Contains(text[end + 1])))
            end = text.IndexOf(' ', end + 1);
        return end < 0 ? text.Length : end;
    }

    float Measure(string text, int letterSize) => fonts.Find(order.Font, letterSize).MeasureString(text).X;
}
