namespace Skirmora.UI;

/// <summary>Confetti in the colours of all armies, raining down the whole screen.</summary>
sealed class Confetti : Element
{
    const int Pieces = 90;

    /// <summary>How many units the paper sways to each side.</summary>
    const float Sway = 40;

    /// <summary>How many units a piece falls below the screen before it reappears at the top.</summary>
    const float Rest = 60;

    /// <param name="Side">Its horizontal position, from 0 (left) to 1 (right).</param>
    /// <param name="Height">How many units above the screen it starts.</param>
    readonly record struct Piece(Image Image, float Side, float Height, float Speed);

    readonly Piece[] pieces;
    double start = double.PositiveInfinity;

    public Confetti()
    {
        Stretch = Vector2.One;
        var dice = new Dice(7);
        pieces = [.. Enumerable.Range(0, Pieces).Select(i => new Piece(
            new() { Anchor = Spot.TopLeft, Pivot = Spot.Middle, Size = new(14, 24), Color = PlayerColors.Colors[i % PlayerColors.Colors.Count] },
            dice.Float(0, 1), dice.Float(20, 900), dice.Float(260, 480)))];
        foreach (var piece in pieces)
            Children.Add(piece.Image);
        IsActiveSelf = false;
    }

    public void Rain() => (start, IsActiveSelf) = (Time.Real, true);

    public override void Arrange()
    {
        var time = (float)(Time.Real - start);
        foreach (var (image, side, height, speed) in pieces)
        {
            var turn = time * speed / 60;
            // Pieces that have left the screen reappear at the top.
            var fallen = time * speed - height;
            if (fallen > 0)
                fallen %= Extent.Y + Rest;
            image.Place = new(side * Extent.X + Sway * MathF.Sin(turn / 2), -fallen);
            image.LocalAngle = turn * 40;
            image.LocalScale = new(1, 1, MathF.Abs(MathF.Cos(turn)));
        }
    }
}
