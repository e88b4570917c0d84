namespace Skirmora.Engine;

/// <summary>Finds out in every step which volumes touch, and notifies their components.</summary>
static class Contacts
{
    static readonly List<Volume> Changed = [];
    static readonly List<Contact> Lasting = [];
    static readonly List<Contact> Found = [];

    public static void Step()
    {
        // All contacts are found before any component is notified, so that its response can't affect which ones are found.
        Changed.Clear();
        Volumes.CollectChanged(Changed);
        for (var i = 0; i < Changed.Count; i++)
            Find(Changed[i]);
        TellLasting();
        TellFound();
    }

    static void Find(Volume volume)
    {
        var near = Volumes.FindNear(volume.Outline.Bounds, Layers.PartnersOf(volume.Layer));
        for (var i = 0; i < near.Count; i++)
        {
            var other = near[i];
            var overlap = Outline.Overlap(volume.Outline, other.Outline);
            if (overlap <= 0 || other.Object == volume.Object)
                continue;
            if (volume.ContactWith(other) is { } known)
                known.See();
            else
                Found.Add(Contact.Between(volume, other, overlap));
        }
    }

    static void TellLasting()
    {
        var kept = 0;
        for (var i = 0; i < Lasting.Count; i++)
        {
            var contact = Lasting[i];
            if (contact.IsOver)
            {
                contact.Recycle();
                continue;
            }
            Lasting[kept++] = contact;
            if (contact.Holds)
                contact.Stay();
            else
                contact.End();
        }
        Lasting.RemoveRange(kept, Lasting.Count - kept);
    }

    static void TellFound()
    {
        Found.Sort(Contact.Compare);
        for (var i = 0; i < Found.Count; i++)
        {
            Lasting.Add(Found[i]);
            Found[i].Begin();
        }
        Found.Clear();
    }
}
