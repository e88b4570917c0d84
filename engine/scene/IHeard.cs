namespace Skirmora.Engine;

/// <summary>A signal of any kind, for listeners that come and go.</summary>
interface IHeard
{
    void Add(Delegate listener);
    void Remove(Delegate listener);
}
