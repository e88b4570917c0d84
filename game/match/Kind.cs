namespace Skirmora;

/// <summary>Who may create shared objects from a template, and how many.</summary>
/// <param name="OfPlayer">How many objects one player may have at a time.</param>
/// <param name="OfRoom">How many objects may belong to the room instead of a player.</param>
/// <param name="IsHonest">Checks that the object's data is plausible.</param>
sealed record Kind(int OfPlayer, int OfRoom, Func<SharedObject, bool> IsHonest)
{
    public bool Allows(SharedObject made, IReadOnlyCollection<SharedObject> all) =>
        all.Count(other => other.Template == made.Template && other.BelongsToRoom == made.BelongsToRoom && (made.BelongsToRoom || other.Maker == made.Maker))
            < (made.BelongsToRoom ? OfRoom : OfPlayer)
        && IsHonest(made);
}
