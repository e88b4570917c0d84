namespace Skirmora.Environments;

/// <summary>Places the rocks on a map.</summary>
/// <param name="rockPrefab">The template of a rock.</param>
[Unused]
public sealed class RockController(string rockPrefab) : MapDecorator(spacing: 27)
{
    protected override SceneObject Build(Dice dice, int column, int row) => Templates.Build(rockPrefab);
}
