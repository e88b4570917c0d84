namespace Skirmora;

/// <summary>Who may create shared objects from a template, and how many.</summary>
/// <param name="OfPlayer">How many objects one player may have at a time.</param>
/// <param name="OfRoom">How many objects the room may have.</param>
/// <param name="IsHonest">Whether all other values of an object are plausible.</param>
sealed record Kind(int OfPlayer, int OfRoom, Func<SharedObject, bool> IsHonest)
{
    public bool Allows(SharedObject made, IReadOnlyCollection<SharedObject> all) =>
        all.Count(other => other.Template == made.Template && other.BelongsToRoom == made.BelongsToRoom && (made.BelongsToRoom || other.Maker == made.Maker))
            < (made.BelongsToRoom ? OfRoom : OfPlayer)
        && IsHonest(made);
}
