namespace Skirmora;

/// <summary>What templates ask to find out whether an object is honest.</summary>
static class Honesty
{
    /// <summary>
    /// The army with that id, if the object's maker leads it: a player its own, the master those of bots. Nobody attacks as the golden goat, but
    /// who comes late hears also of older attacks.
    /// </summary>
    public static SwarmGroupController? ArmyOfMaker(this SharedObject made, int armyId) =>
        SwarmsController.Instance?.GetSwarmGroupByID(armyId) is { } army && army.Owner == made.Owner && (!army.IsGoldenGoat || Multiplayer.IsCatchingUp)
            ? army
            : null;
}
