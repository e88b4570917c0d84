namespace Skirmora.Environments;

/// <summary>Spreads things of one kind over the field, on a slightly irregular grid. Every player sees them in the same places.</summary>
/// <param name="spacing">The distance between neighbours in the grid.</param>
public abstract class MapDecorator(int spacing) : Component
{
    /// <summary>How far inside the border the grid begins.</summary>
    const int Margin = 30;

    /// <summary>How far a thing can be from its grid point, along each axis.</summary>
    const float Shake = 10;

    protected override void Activated() => Hear(EnvironmentController.OnInitEnvironment, HandleOnInitEnvironment);
    protected abstract SceneObject Build(Dice dice, int column, int row);

    void HandleOnInitEnvironment(Vector2 dimension, int seed)
    {
        var dice = new Dice((ulong)seed);
        var (columns, rows) = (Count(dimension.X), Count(dimension.Y));
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
            {
                var item = Build(dice, column, row);
                var x = Margin - dimension.X / 2 + dice.Float(-Shake, Shake) + spacing * column;
                var z = Margin - dimension.Y / 2 + dice.Float(-Shake, Shake) + spacing * row;
                item.LocalPosition = new(x, 0, z);
                Object.Children.Add(item);
            }
    }

    int Count(float length) => (int)MathF.Ceiling((length - Margin) / spacing);
}
