namespace Skirmora.Environments;

/// <summary>Something of a map and where it stands.</summary>
/// <param name="Radius">Of the ground that it takes up; 0 where that doesn't matter.</param>
public readonly record struct MapSpot(string Kind, Vector3 Place, float Radius)
{
    /// <summary>Places for the many things that fill the spot, at random but apart from each other.</summary>
    /// <param name="tries">For each unit of the radius: the more, the denser.</param>
    /// <param name="taken">Where things stand already; the new ones come to them.</param>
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
