using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Finds the volumes of one layer by their place on the ground.</summary>
sealed class VolumeMap
{
    readonly List<Volume?> volumes = [];
    readonly GroundStrips columns = new();
    readonly GroundStrips rows = new();

    public void Add(Volume volume)
    {
        var free = volumes.IndexOf(null);
        if (free < 0)
        {
            free = volumes.Count;
            volumes.Add(null);
        }
        volumes[free] = volume;
        volume.MapIndex = free;
        Move(volume);
    }

    public void Move(Volume volume)
    {
        var (low, high) = volume.Outline.Bounds;
        columns.Place(volume.MapIndex, GroundStrips.Between(low.X, high.X));
        rows.Place(volume.MapIndex, GroundStrips.Between(low.Y, high.Y));
    }

    public void Remove(Volume volume)
    {
        columns.Place(volume.MapIndex, default);
        rows.Place(volume.MapIndex, default);
        volumes[volume.MapIndex] = null;
    }

    /// <summary>Adds to <paramref name="found"/> all volumes that share a column and a row with a rectangle.</summary>
    public void Collect((Vector2 Low, Vector2 High) bounds, List<Volume> found)
    {
        var width = GroundStrips.Between(bounds.Low.X, bounds.High.X);
        var height = GroundStrips.Between(bounds.Low.Y, bounds.High.Y);
        for (var word = 0; word * 64 < volumes.Count; word++)
            for (var near = columns.Find(word, width) & rows.Find(word, height); near != 0; near &= near - 1)
                found.Add(volumes[word * 64 + BitOperations.TrailingZeroCount(near)]!);
    }
}
