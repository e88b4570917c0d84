namespace Skirmora.Rooms;

/// <summary>How much somebody has used lately. Half of it is forgotten within two and a half seconds.</summary>
class Usage
{
    const double HalfLife = 2.5;

    double sum;

    /// <summary>When something was last used.</summary>
    public double Last { get; private set; }

    /// <summary>Sorts by usage, the least first. Everybody forgets equally fast, so the order only changes when something is used.</summary>
    public double Rank => Math.Log2(sum + double.Epsilon) + Last / HalfLife;

    public double At(double now) => sum * double.Exp2((Last - now) / HalfLife);

    /// <summary>In how many seconds only this much will be left; not above 0 if that is already so.</summary>
    public double SecondsTo(double amount, double now) => HalfLife * Math.Log2(At(now) / amount);

    public void Add(double amount, double now) => (sum, Last) = (At(now) + amount, now);
}
