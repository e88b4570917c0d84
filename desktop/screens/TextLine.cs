namespace Skirmora.Desktop;

/// <summary>A line of a text, in pieces that each look the same throughout. All measures are in pixels.</summary>
/// <param name="size">The size of the letters that an empty line would have.</param>
sealed class TextLine(int size)
{
    /// <param name="Advance">The distance from the start of this piece to the start of the next.</param>
    /// <param name="Width">The visible width, without trailing spaces.</param>
    public readonly record struct Piece(string Text, int Size, Color? Color, float Advance, float Width);

    public List<Piece> Pieces { get; } = [];

    /// <summary>Whether the line continues the paragraph of the one before.</summary>
    public bool GoesOn { get; init; }

    /// <summary>The size of the largest letters.</summary>
    public int Size { get; private set; } = size;

    /// <summary>Where the next piece would begin.</summary>
    public float End { get; private set; }

    /// <summary>The visible width of the line, without trailing spaces.</summary>
    public float Width => Pieces.Count == 0 ? 0 : End - Pieces[^1].Advance + Pieces[^1].Width;

    /// <summary>Whether the next text may continue the last word.</summary>
    public bool IsWithinWord => Pieces.Count > 0 && !Pieces[^1].Text.EndsWith(' ');

    public void Add(Piece piece)
    {
        Pieces.Add(piece);
        Size = Math.Max(Size, piece.Size);
        End += piece.Advance;
    }
}
