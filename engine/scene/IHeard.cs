namespace Skirmora.Engine;

/// <summary>A signal with any parameters, so that a component can keep all signals that it listens to in one list.</summary>
interface IHeard
{
    void Add(Delegate listener);
    void Remove(Delegate listener);
}
