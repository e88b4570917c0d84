namespace Skirmora.FX;

/// <summary>Destroys its object once it has no children left.</summary>
[Unused]
public sealed class SuicideParent : Component
{
    protected override void Activated() => Every(1, EndIfEmpty, firstAfter: 1);

    void EndIfEmpty()
    {
        if (Object.Children.Count == 0)
            Object.Destroy();
    }
}
