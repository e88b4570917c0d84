namespace Skirmora;

/// <summary>Helps to reject shared objects that a player isn't allowed to create.</summary>
static class Honesty
{
    /// <summary>The speed of a fast army, in units per second.</summary>
    const float Walk = 20;

    /// <summary>The army with this id, if the object's maker leads it. Players lead their own army, and the master leads the bots' armies.</summary>
    public static SwarmGroupController? ArmyOfMaker(this SharedObject made, int armyId) =>
        SwarmsController.Instance?.GetSwarmGroupByID(armyId) is { } army && army.Owner == made.Owner ? army : null;

    /// <summary>
    /// Like <see cref="ArmyOfMaker"/>, but only returns armies that can attack. The golden goat can't, nor can a dead army, unless it died only a
    /// moment ago. Players who join late skip this check, because they also receive older attacks.
    /// </summary>
    public static SwarmGroupController? Attacker(this SharedObject made, int armyId) =>
        made.ArmyOfMaker(armyId) is { } army
        && (Multiplayer.IsCatchingUp || !army.KnowsOfGoldenGoat && army.HasLivedSince(Multiplayer.Client.Room.ToldAt - Multiplayer.Tolerance))
            ? army
            : null;

    /// <summary>
    /// Whether the object is near one of the army's swarms, which may have walked on while the message was on its way. Always true for a peer that has
    /// just joined, which can't know where the army was.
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
