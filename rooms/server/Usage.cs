namespace Skirmora.Rooms;

/// <summary>How much somebody has used lately. Half of it is forgotten within two and a half seconds.</summary>
class Usage
{
    const double HalfLife = 2.5;

    double sum;

    /// <summary>When something was last used.</summary>
    public double Last { get; private set; }

    public double At(double now) => sum * double.Exp2((Last - now) / HalfLife);

    public void Add(double amount, double now) => (sum, Last) = (At(now) + amount, now);
}
