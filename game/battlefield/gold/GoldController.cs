namespace Skirmora.Environments;

/// <summary>Places the gold heaps on a map and numbers them.</summary>
/// <param name="goldPrefab">The template of a heap.</param>
public sealed class GoldController(string goldPrefab) : MapDecorator(spacing: 40)
{
    protected override SceneObject Build(Dice dice, int column, int row)
    {
        var heap = Templates.Build(goldPrefab);
        heap.Get<CollectableGold>()!.ID = 1001 + 1000 * column + row;
        return heap;
    }
}
