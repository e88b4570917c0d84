namespace Skirmora.Rooms;

/// <summary>Allows a certain amount per second. What isn't used is saved up, to a limit.</summary>
public sealed class Allowance(double aSecond, double atOnce)
{
    double used;
    double last;

    /// <summary>Takes the whole amount, or nothing if there isn't enough.</summary>
    public bool Take(double amount, double now)
    {
        var sum = Math.Max(0, used - (now - last) * aSecond) + amount;
        if (sum > atOnce)
            return false;
        (used, last) = (sum, now);
        return true;
    }
}
