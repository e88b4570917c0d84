namespace Skirmora.Environments;

/// <summary>Lays out the groves of a map.</summary>
/// <param name="treePrefabs">The templates of groves, of which each place gets one.</param>
public sealed class TreeController(params string[] treePrefabs) : MapDecorator(spacing: 32)
{
    protected override SceneObject Build(Dice dice, int column, int row) => Templates.Build(dice.Pick(treePrefabs));
}
