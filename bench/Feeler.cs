namespace Skirmora.Bench;

/// <summary>Counts the volumes that are touching this object's own volume.</summary>
sealed class Feeler : Component, IContactBegin, IContactEnd
{
    public int Touched { get; private set; }

    public void ContactBegin(Volume other) => Touched++;
    public void ContactEnd(Volume other) => Touched--;
}
