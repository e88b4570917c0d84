namespace Skirmora.Environments;

/// <summary>Places the barrels on a map.</summary>
/// <param name="barrelPrefab">The template of a barrel.</param>
[Unused]
public sealed class BarrelController(string barrelPrefab) : MapDecorator(spacing: 42)
{
    protected override SceneObject Build(Dice dice, int column, int row) => Templates.Build(barrelPrefab);
}
