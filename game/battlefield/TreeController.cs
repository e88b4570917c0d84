namespace Skirmora.Environments;

/// <summary>Places the groves on a map.</summary>
/// <param name="treePrefabs">The templates of groves. Each place gets one of them.</param>
[Unused]
public sealed class TreeController(params string[] treePrefabs) : MapDecorator(spacing: 32)
{
    protected override SceneObject Build(Dice dice, int column, int row) => Templates.Build(dice.Pick(treePrefabs));
}
