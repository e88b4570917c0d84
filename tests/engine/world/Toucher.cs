namespace Skirmora.Engine.Tests;

/// <summary>Writes down what the volumes of its object touch, and may do something in response.</summary>
sealed class Toucher(List<string> lines) : Component, IContactBegin, IContactStay, IContactEnd
{
    public Action<Volume>? OnBegin { get; set; }
    public Action<Volume>? OnStay { get; set; }
    public Action<Volume>? OnEnd { get; set; }

    public void ContactBegin(Volume other) => Note("+", other, OnBegin);
    public void ContactStay(Volume other) => Note("=", other, OnStay);
    public void ContactEnd(Volume other) => Note("-", other, OnEnd);

    void Note(string what, Volume other, Action<Volume>? deed)
    {
        lines.Add(Object.Name + what + other.Object.Name);
        deed?.Invoke(other);
    }
}
