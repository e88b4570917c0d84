namespace Skirmora.FX;

/// <summary>Ends its object once nothing is left below it.</summary>
public sealed class SuicideParent : Component
{
    protected override void Activated() => Every(1, EndIfEmpty, firstAfter: 1);

    void EndIfEmpty()
    {
        if (Object.Children.Count == 0)
            Object.Destroy();
    }
}
