namespace Skirmora.SwarmLogic;

/// <summary>Builds an army. Its swarms come by themselves.</summary>
public static class SwarmGroupTemplate
{
    public const string Name = "SwarmGroup";

    public static SceneObject Build() =>
        new(Name) { Components = { new NetworkSwarmGroup(), new SwarmGroupController(), new ActiveSkillSplit(), new ArmyMovementAudio() } };
}
