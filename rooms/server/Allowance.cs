namespace Skirmora.Rooms;

/// <summary>So much a second, and so much at once after a time of silence.</summary>
sealed class Allowance(double aSecond, double atOnce)
{
    double used;
    double last;

    public bool Take(double amount, double now)
    {
        used = Math.Max(0, used - (now - last) * aSecond) + amount;
        last = now;
        return used <= atOnce;
    }
}
