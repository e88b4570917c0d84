namespace Skirmora.Rooms;

/// <summary>Allows a certain amount per second, and more at once after a time of silence.</summary>
public sealed class Allowance(double aSecond, double atOnce)
{
    double used;
    double last;

    /// <summary>Takes all of the amount, or nothing.</summary>
    public bool Take(double amount, double now)
    {
        var sum = Math.Max(0, used - (now - last) * aSecond) + amount;
        if (sum > atOnce)
            return false;
        (used, last) = (sum, now);
        return true;
    }
}
