namespace Skirmora;

/// <summary>What templates ask to find out whether an object is honest.</summary>
static class Honesty
{
    /// <summary>Units a second, of a fast army.</summary>
    const float Walk = 20;

    /// <summary>The army with that id, if the object's maker leads it: a player its own, the master those of bots.</summary>
    public static SwarmGroupController? ArmyOfMaker(this SharedObject made, int armyId) =>
        SwarmsController.Instance?.GetSwarmGroupByID(armyId) is { } army && army.Owner == made.Owner ? army : null;

    /// <summary>
    /// The same for an attack. Nobody attacks as the golden goat, nor without an army that could be beaten for it, unless that fell a moment before.
    /// Who comes late hears also of older attacks.
    /// </summary>
    public static SwarmGroupController? Attacker(this SharedObject made, int armyId) =>
        made.ArmyOfMaker(armyId) is { } army
        && (Multiplayer.IsCatchingUp || !army.KnowsOfGoldenGoat && army.HasLivedAt(Multiplayer.Client.Room.ToldAt - Multiplayer.Tolerance))
            ? army
            : null;

    /// <summary>
    /// It is where the army could have made it: its swarms may be far apart, and walk on while the news is on its way. Who has just come can't know
    /// where that was then.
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
