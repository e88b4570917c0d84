namespace Skirmora.Rooms;

/// <summary>Millisecond stamps of the shared clock. They wrap around, so only their difference says which one is later.</summary>
public static class Stamps
{
    /// <summary>The stamp of a time in seconds; 0 is kept for "not known yet".</summary>
    public static int At(double seconds) => unchecked((int)(long)(seconds * 1000)) is var stamp && stamp != 0 ? stamp : 1;

    /// <summary>Milliseconds from one stamp to another; negative if the second one is earlier.</summary>
    public static int Between(int from, int to) => unchecked(to - from);
}
