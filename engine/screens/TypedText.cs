namespace Skirmora.Engine;

/// <summary>A text that is being typed, with its cursor and its selection. The selection always ends at the cursor.</summary>
sealed class TypedText
{
    int anchor;

    public string Text
    {
        get;
        set
        {
            field = Cut(value, Limit);
            Cursor = anchor = field.Length;
        }
    } = "";

    public int Limit { get; set; } = 200;

    public int Cursor { get; private set; }

    public int Start => Math.Min(Cursor, anchor);
    public int End => Math.Max(Cursor, anchor);
    public bool HasSelection => Cursor != anchor;

    public void MoveTo(int index, bool selects)
    {
        Cursor = index;
        if (!selects)
            anchor = index;
    }

    public void SelectAll() => (anchor, Cursor) = (0, Text.Length);

    /// <summary>Replaces the selection with a text, as far as there is room.</summary>
    public void Insert(string typed)
    {
        var (start, end) = (Start, End);
        typed = Cut(typed, Limit - (Text.Length - (end - start)));
        Text = Text[..start] + typed + Text[end..];
        MoveTo(start + typed.Length, selects: false);
    }

    /// <summary>Removes the selection, or if there is none, everything from the cursor to that place.</summary>
    public void Erase(int to)
    {
        if (!HasSelection)
            Cursor = to;
        Insert("");
    }

    /// <summary>The index of the next letter; some letters, such as emojis, take up two characters.</summary>
    public int Next(int index) => index >= Text.Length ? index : index + (char.IsSurrogatePair(Text, index) ? 2 : 1);

    public int Previous(int index) => index <= 0 ? 0 : index - (index > 1 && char.IsSurrogatePair(Text, index - 2) ? 2 : 1);

    static string Cut(string text, int length)
    {
        if (text.Length <= length)
            return text;
        length = Math.Max(0, length);
        return text[..(length > 0 && char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];
    }
}
