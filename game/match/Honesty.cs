namespace Skirmora;

/// <summary>Checks with which templates find out whether an object is honest.</summary>
static class Honesty
{
    /// <summary>The speed of a fast army, in units per second.</summary>
    const float Walk = 20;

    /// <summary>The army with this id, if the object's maker leads it: players lead their own army, the master those of bots.</summary>
    public static SwarmGroupController? ArmyOfMaker(this SharedObject made, int armyId) =>
        SwarmsController.Instance?.GetSwarmGroupByID(armyId) is { } army && army.Owner == made.Owner ? army : null;

    /// <summary>
    /// The same for an attack. The golden goat can't attack, nor can a player without a living army, unless it has only just fallen.
    /// Players who join late also hear about older attacks.
    /// </summary>
    public static SwarmGroupController? Attacker(this SharedObject made, int armyId) =>
        made.ArmyOfMaker(armyId) is { } army
        && (Multiplayer.IsCatchingUp || !army.KnowsOfGoldenGoat && army.HasLivedSince(Multiplayer.Client.Room.ToldAt - Multiplayer.Tolerance))
            ? army
            : null;

    /// <summary>
    /// Whether the object is where the army could have made it: the swarms may be far apart, and walk on while the news is on its way. A peer that
    /// has just joined can't know where the army was then.
    /// </summary>
    public static bool IsNear(this SharedObject made, SwarmGroupController army, float reach)
    {
        var farthest = reach + Walk * (float)Multiplayer.Client.Room.NewsAge;
        return Multiplayer.IsCatchingUp || IsWithin(army.GetGroupCenter())
            || army.GetSwarms().Exists(swarm => IsWithin(swarm.GetSwarmPosition()))
            || army.HeroSkill is ActiveHeroSkillTeleport { Landing: { } landing } && IsWithin(landing);

        bool IsWithin(Vector3 place) => Vector3.Distance(made.Position, place) < farthest;
    }
}
