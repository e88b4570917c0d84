namespace Skirmora.Bench;

/// <summary>Counts what its volume touches.</summary>
sealed class Feeler : Component, IContactBegin, IContactEnd
{
    public int Touched { get; private set; }

    public void ContactBegin(Volume other) => Touched++;
    public void ContactEnd(Volume other) => Touched--;
}
