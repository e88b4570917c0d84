namespace Skirmora.SwarmLogic;

/// <summary>Builds an army without its swarms, which are created separately.</summary>
public static class SwarmGroupTemplate
{
    public const string Name = "SwarmGroup";

    /// <summary>
    /// Whether a peer may create this army. A player's army must have the player's number as its id, and a bot's army an id that the master has
    /// reserved. It must be at the origin, because the positions of its swarms are relative to it.
    /// </summary>
    public static bool IsHonest(SharedObject made) =>
        made.Position == Vector3.Zero
        && UnitValues.Read(made) is { OwnerID: var id, PlayerType: var type }
        && SwarmsController.Instance is { } battle && battle.GetSwarmGroupByID(id) == null
        && (type == UnitValues.Player ? !made.BelongsToRoom && id == made.Maker && battle.MayComeForPlayer(id) : made.BelongsToRoom && made.IsOfItsMaker(id));

    public static SceneObject Build() =>
        new(Name) { Components = { new NetworkSwarmGroup(), new SwarmGroupController(), new ArmyMovementAudio() } };
}
