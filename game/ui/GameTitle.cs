namespace Skirmora.UI;

/// <summary>The game's name in golden letters before two crossed axes.</summary>
public sealed class GameTitle : Element
{
    const string Letters = "skirmora";

    /// <summary>By how much the dark edges of neighbours lie over each other.</summary>
    const float Overlap = 26;

    /// <summary>How far the middle of the name is raised above its ends, and by how many degrees the ends are turned.</summary>
    const float Rise = 26, Turn = 5;

    readonly List<Image> letters = [];
    readonly Image leftAxe = new("title/axe/left"), rightAxe = new("title/axe/right");

    public GameTitle()
    {
        Children.Add(leftAxe);
        Children.Add(rightAxe);
        foreach (var letter in Letters)
            letters.Add(new Image($"title/{letter}"));
        Size = new(letters.Sum(letter => letter.Size.X - Overlap) + Overlap, 300);

        var x = -Size.X / 2;
        foreach (var letter in letters)
        {
            var side = (x + letter.Size.X / 2) / (Size.X / 2);
            letter.Place = new(x + letter.Size.X / 2, -Rise * side * side);
            letter.LocalAngle = Turn * side;
            x += letter.Size.X - Overlap;
            Children.Add(letter);
        }
        (leftAxe.LocalAngle, rightAxe.LocalAngle) = (-42, 42);
    }

    /// <summary>Throws the axes in and lets the letters fall one by one.</summary>
    public Sequence Appear()
    {
        const float axeSeconds = 0.4f, letterSeconds = 0.35f, beat = 0.06f;
        var sequence = this.Sequence();
        foreach (var (axe, side) in ((Image, int)[])[(leftAxe, -1), (rightAxe, 1)])
        {
            axe.LocalScale = Vector3.Zero;
            sequence.At(0, axe.ScaleTo(1, axeSeconds).Eased(Ease.OutBack));
            sequence.At(0, axe.Tween(-side * 240, side * 42, axeSeconds, angle => axe.LocalAngle = angle));
        }
        for (var i = 0; i < letters.Count; i++)
        {
            letters[i].LocalScale = Vector3.Zero;
            sequence.At(axeSeconds / 2 + i * beat, letters[i].ScaleTo(1, letterSeconds).Eased(Ease.OutBack));
        }
        return sequence;
    }
}
