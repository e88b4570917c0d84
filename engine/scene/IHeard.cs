namespace Skirmora.Engine;

/// <summary>A signal of whatever kind, for those who listen now and then.</summary>
interface IHeard
{
    void Add(Delegate listener);
    void Remove(Delegate listener);
}
