namespace Skirmora.UI;

/// <summary>The game's name in golden letters in front of two crossed axes.</summary>
public sealed class GameTitle : Element
{
    const string Word = "skirmora";

    /// <summary>How much the dark edges of neighbouring letters overlap.</summary>
    const float Overlap = 20;

    /// <summary>How far the middle of the name is raised above its ends, and how far the first and last letters are rotated, in degrees.</summary>
    const float Rise = 26, Turn = 5;

    /// <summary>How many degrees each axe leans.</summary>
    const float Lean = 45;

    readonly Image[] outlines = [.. Word.Select(letter => new Image($"title/{letter}/outline"))];
    readonly Image[] letters = [.. Word.Select(letter => new Image($"title/{letter}"))];
    readonly Image leftAxe = new("title/axe/left") { LocalAngle = -Lean }, rightAxe = new("title/axe/right") { LocalAngle = Lean };

    public GameTitle()
    {
        Size = new(letters.Sum(letter => letter.Size.X - Overlap) + Overlap, 300);
        var x = -Size.X / 2;
        for (var i = 0; i < letters.Length; i++)
        {
            var width = letters[i].Size.X;
            var side = (x + width / 2) / (Size.X / 2);
            letters[i].Place = outlines[i].Place = new(x + width / 2, -Rise * side * side);
            letters[i].LocalAngle = outlines[i].LocalAngle = Turn * side;
            x += width - Overlap;
        }
        // Draw all outlines before the letters, so that no outline covers a neighbouring letter.
        foreach (var part in (Image[])[leftAxe, rightAxe, .. outlines, .. letters])
            Children.Add(part);
    }

    /// <summary>Makes the axes spin while they grow, and then shows the letters one by one.</summary>
    public Sequence Appear()
    {
        const float axeSeconds = 0.4f, letterSeconds = 0.35f, beat = 0.06f;
        var sequence = this.Sequence();
        foreach (var (axe, side) in ((Image, int)[])[(leftAxe, -1), (rightAxe, 1)])
        {
            axe.LocalScale = Vector3.Zero;
            sequence.At(0, axe.ScaleTo(1, axeSeconds).Eased(Ease.OutBack));
            sequence.At(0, axe.Tween(-side * 240, side * Lean, axeSeconds, angle => axe.LocalAngle = angle));
        }
        for (var i = 0; i < letters.Length; i++)
            foreach (var part in (Image[])[outlines[i], letters[i]])
            {
                part.LocalScale = Vector3.Zero;
                sequence.At(axeSeconds / 2 + i * beat, part.ScaleTo(1, letterSeconds).Eased(Ease.OutBack));
            }
        return sequence;
    }
}
