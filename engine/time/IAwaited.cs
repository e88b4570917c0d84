namespace Skirmora.Engine;

/// <summary>Something that a routine can wait for.</summary>
public interface IAwaited
{
    bool IsOver { get; }
}
