using System.Numerics;

namespace Skirmora.Engine;

/// <summary>An area on the ground that detects which other areas it touches. It moves, turns and scales with its object.</summary>
/// <remarks>
/// Height doesn't matter. <see cref="Layers"/> decides which volumes notice each other; those of the same object never do.
/// All components of both objects are notified, whether they are on or off, so that a list of touched volumes stays correct:
/// see <see cref="IContactBegin"/>, <see cref="IContactStay"/> and <see cref="IContactEnd"/>.
/// </remarks>
public sealed class Volume : Component
{
    Outline outline;
    int knownMoves;
    bool isStale = true;

    public VolumeShape Shape { get; set => (field, isStale) = (value, true); }

    /// <summary>The radius of a circle or half circle. If the object's scales differ, the larger one counts.</summary>
    public float Radius { get; set => (field, isStale) = (value, true); } = 1;

    /// <summary>The width and depth of a box.</summary>
    public Vector2 Size { get; set => (field, isStale) = (value, true); } = Vector2.One;

    /// <summary>Its shape and place in the last step.</summary>
    internal ref readonly Outline Outline => ref outline;
    internal int Layer { get; private set; }
    internal int MapIndex { get; set; }

    /// <summary>The last step in which the volume had moved or changed.</summary>
    internal int ChangedIn { get; private set; }

    /// <summary>Allocated in advance, because in a battle most volumes touch another one sooner or later.</summary>
    internal List<Contact> Contacts { get; } = new(8);

    protected internal override void Created()
    {
        if (Object.Layer == 0 && Layers.PartnersOf(0) == 0)
            Log.Warning($"'{Object.Name}' has no layer, so nothing touches it.");
    }

    protected internal override void Activated() => Volumes.Add(this);

    protected internal override void Deactivated()
    {
        Volumes.Remove(this);
        while (Contacts.Count > 0)
            Contacts[0].End();
    }

    /// <summary>Updates its outline and layer. False if nothing has changed.</summary>
    internal bool Settle()
    {
        var item = Object;
        if (!isStale && item.Moves == knownMoves && item.Layer == Layer)
            return false;
        outline = new Outline(this, item.World);
        (knownMoves, Layer, ChangedIn, isStale) = (item.Moves, item.Layer, Time.StepCount, false);
        return true;
    }

    /// <summary>Makes the next step treat the volume as changed.</summary>
    internal void Renew() => isStale = true;

    internal Contact? ContactWith(Volume other)
    {
        for (var i = 0; i < Contacts.Count; i++)
            if (Contacts[i].Joins(other))
                return Contacts[i];
        return null;
    }
}
