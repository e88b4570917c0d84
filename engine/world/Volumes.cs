using System.Numerics;

namespace Skirmora.Engine;

/// <summary>All volumes that are on. A volume that has moved since the last step is still found where it was then.</summary>
public static class Volumes
{
    static readonly List<Volume> All = [];
    static readonly VolumeMap[] Maps = [.. Enumerable.Range(0, Layers.Most).Select(_ => new VolumeMap())];
    static readonly List<Volume> Near = [];

    /// <summary>Adds to <paramref name="found"/> all volumes on these layers that touch a circle on the ground.</summary>
    public static void CollectAround(Vector3 center, float radius, uint layers, List<Volume> found)
    {
        var circle = new Outline(Outline.Flat(center), radius);
        foreach (var volume in FindNear(circle.Bounds, layers))
            if (Outline.Overlap(circle, volume.Outline) > 0)
                found.Add(volume);
    }

    /// <summary>The volumes on these layers that may reach into a rectangle, in a list that the next search reuses.</summary>
    internal static List<Volume> FindNear((Vector2 Low, Vector2 High) bounds, uint layers)
    {
        Near.Clear();
        for (; layers != 0; layers &= layers - 1)
            Maps[BitOperations.TrailingZeroCount(layers)].Collect(bounds, Near);
        return Near;
    }

    internal static void Add(Volume volume)
    {
        volume.Settle();
        All.Add(volume);
        Maps[volume.Layer].Add(volume);
        // Makes the next step check what the volume touches.
        volume.Renew();
    }

    internal static void Remove(Volume volume)
    {
        All.Remove(volume);
        Maps[volume.Layer].Remove(volume);
    }

    /// <summary>Updates the volumes that have moved or changed since the last step, and adds them to a list.</summary>
    internal static void CollectChanged(List<Volume> changed)
    {
        for (var i = 0; i < All.Count; i++)
        {
            var volume = All[i];
            var oldLayer = volume.Layer;
            if (!volume.Settle())
                continue;
            changed.Add(volume);
            if (volume.Layer == oldLayer)
                Maps[oldLayer].Move(volume);
            else
            {
                Maps[oldLayer].Remove(volume);
                Maps[volume.Layer].Add(volume);
            }
        }
    }

    /// <summary>Makes the next step check all volumes again.</summary>
    internal static void Renew()
    {
        foreach (var volume in All)
            volume.Renew();
    }
}
