namespace Skirmora.SwarmLogic;

/// <summary>Builds an army. Its swarms are made separately.</summary>
public static class SwarmGroupTemplate
{
    public const string Name = "SwarmGroup";

    /// <summary>
    /// Scores and orders go by the army's id, so each has its own: a player's army the player's number, a bot's an id that the master has
    /// reserved. An army lies in the middle of the field, and the places of its swarms are measured from there.
    /// </summary>
    public static bool IsHonest(SharedObject made) =>
        made.Position == Vector3.Zero
        && UnitValues.Read(made) is { OwnerID: var id, PlayerType: var type }
        && SwarmsController.Instance is { } battle && battle.GetSwarmGroupByID(id) == null
        && (type == UnitValues.Player ? !made.BelongsToRoom && id == made.Maker && battle.MayComeForPlayer(id) : made.BelongsToRoom && made.IsOfItsMaker(id));

    public static SceneObject Build() =>
        new(Name) { Components = { new NetworkSwarmGroup(), new SwarmGroupController(), new ArmyMovementAudio() } };
}
