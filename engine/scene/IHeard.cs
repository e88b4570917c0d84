namespace Skirmora.Engine;

/// <summary>A signal of whatever kind, for those who stop listening.</summary>
interface IHeard
{
    void Remove(Delegate listener);
}
