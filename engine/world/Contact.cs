namespace Skirmora.Engine;

/// <summary>Two volumes that touch. Both get the same calls in the same order, even if the first one ends the contact in response.</summary>
sealed class Contact
{
    enum Moment
    {
        Begin,
        Stay,
        End,
    }

    static readonly Stack<Contact> Spare = new();

    Volume one = null!;
    Volume other = null!;
    int overlap;
    int seenIn;
    bool hasBegun;
    bool isTelling;

    /// <summary>Whether it has ended, or was cancelled before it began.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Whether the two still touch: this step has found them touching, or neither has changed.</summary>
    public bool Holds => seenIn == Time.StepCount || one.ChangedIn != Time.StepCount && other.ChangedIn != Time.StepCount;

    /// <summary>Creates a contact between two volumes. They are first notified by <see cref="Begin"/>.</summary>
    public static Contact Between(Volume one, Volume other, int overlap)
    {
        var contact = Spare.TryPop(out var spare) ? spare : new Contact();
        (contact.one, contact.other) = one.Object.Id < other.Object.Id ? (one, other) : (other, one);
        (contact.overlap, contact.seenIn, contact.hasBegun, contact.IsOver) = (overlap, Time.StepCount, false, false);
        one.Contacts.Add(contact);
        other.Contacts.Add(contact);
        return contact;
    }

    /// <summary>Makes this object available for another pair.</summary>
    public void Recycle()
    {
        (one, other) = (null!, null!);
        Spare.Push(this);
    }

    /// <summary>The order in which contacts begin: the deepest overlap first, then by the objects' ids.</summary>
    public static int Compare(Contact first, Contact second) => first.Order.CompareTo(second.Order);

    (int, int, int) Order => (-overlap, one.Object.Id, other.Object.Id);

    public bool Joins(Volume volume) => one == volume || other == volume;

    public void See() => seenIn = Time.StepCount;

    public void Begin()
    {
        if (IsOver)
            return;
        hasBegun = true;
        Tell(Moment.Begin);
    }

    public void Stay()
    {
        if (one.Object.HearsContactStay || other.Object.HearsContactStay)
            Tell(Moment.Stay);
    }

    public void End()
    {
        IsOver = true;
        one.Contacts.Remove(this);
        other.Contacts.Remove(this);
        if (hasBegun && !isTelling)
            Tell(Moment.End);
    }

    void Tell(Moment moment)
    {
        isTelling = true;
        Tell(one, moment, other);
        Tell(other, moment, one);
        isTelling = false;
        if (IsOver && moment != Moment.End)
            Tell(Moment.End);
    }

    static void Tell(Volume volume, Moment moment, Volume touched)
    {
        var components = volume.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (!components[i].IsDestroyed)
                Tell(components[i], moment, touched);
    }

    static void Tell(Component component, Moment moment, Volume touched)
    {
        try
        {
            switch (moment)
            {
                case Moment.Begin: (component as IContactBegin)?.ContactBegin(touched); break;
                case Moment.Stay: (component as IContactStay)?.ContactStay(touched); break;
                case Moment.End: (component as IContactEnd)?.ContactEnd(touched); break;
            }
        }
        catch (Exception error)
        {
            Loop.Report(component, error);
        }
    }
}
