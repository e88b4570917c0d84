namespace Skirmora.Environments;

/// <summary>Something on a map and its place.</summary>
/// <param name="Radius">The radius of the ground that it takes up; 0 if that doesn't matter.</param>
public readonly record struct MapSpot(string Kind, Vector3 Place, float Radius)
{
    /// <summary>Random positions within the radius, at least <paramref name="spacing"/> units apart, for filling the area with many objects.</summary>
    /// <param name="tries">The number of tries for each unit of the radius. More tries fill the area more densely.</param>
    /// <param name="taken">The positions that are already taken; the new ones are added.</param>
    public IEnumerable<Vector3> Fill(Dice dice, float spacing, int tries, List<Vector3> taken)
    {
        for (var i = 0; i < tries * Radius; i++)
        {
            var place = Place + Helpers.Vector2ToVector3(dice.InCircle(Radius));
            if (taken.Exists(other => Vector3.Distance(other, place) < spacing))
                continue;
            taken.Add(place);
            yield return place;
        }
    }
}
