namespace Skirmora.SwarmLogic;

/// <summary>Remembers where a swarm has just been, because that is where players on slow connections still see it.</summary>
public sealed class SwarmTrail
{
    /// <summary>How many physics steps are remembered: enough for the oldest view that counts.</summary>
    const int Steps = 11;

    /// <summary>
    /// The oldest view that counts, in seconds. That is enough for usual connections; any more would only help players who pretend to have a slow one.
    /// </summary>
    const double OldestView = 0.5;

    readonly (Vector3 Place, float Facing)[] steps = new (Vector3, float)[Steps];
    int count;

    /// <summary>Forgets everything, because the swarm appears in a new place.</summary>
    public void Begin(Vector3 place, float facing)
    {
        count = 0;
        Add(place, facing);
    }

    /// <summary>Called at the end of every physics step.</summary>
    /// <param name="facing">The angle that the swarm is facing, in degrees.</param>
    public void Add(Vector3 place, float facing) => steps[count++ % Steps] = (place, facing);

    /// <summary>Where the swarm was this many seconds ago, and the angle that it was facing; at the earliest, when it appeared.</summary>
    public (Vector3 Place, float Facing) At(double secondsAgo)
    {
        var ago = Math.Clamp((int)Math.Round(Math.Min(secondsAgo, OldestView) / Time.Step), 0, Math.Min(count, Steps) - 1);
        return steps[(count - 1 - ago) % Steps];
    }
}
