namespace Skirmora.SwarmLogic;

/// <summary>Marks a place where armies spawn. Spawn points are ordered by name.</summary>
public sealed class SwarmSpawnPoint : Component
{
    public const string Tag = "SpawnPoint";

    protected override void Created() => Object.Tag = Tag;
}
