namespace Skirmora.SwarmLogic;

/// <summary>
/// Limits where a swarm's owner can say that it is: since they last told its place, it can have gone as far as it could walk in that time, or as others
/// have pushed it, and always inside the field.
/// </summary>
public sealed class SwarmReach(SwarmPace pace)
{
    /// <summary>
    /// Factor by which the swarm may be faster on its owner's peer than here, because trees and hits take effect at different times there.
    /// </summary>
    const float Haste = 1.05f;

    /// <summary>
    /// How many seconds' worth of walking a swarm can save up while it walks less than it could. Normally its owner sends two positions per second.
    /// </summary>
    const float UsualReserve = 1;

    /// <summary>While its owner is silent, the swarm saves as much as it could have walked in that time, up to this many seconds' worth.</summary>
    const float LongestReserve = 7.5f;

    double toldAt;

    /// <summary>How far the swarm can have gone since it was at <see cref="ToldPlace"/>, in units.</summary>
    float leeway;

    /// <summary>What the swarm had saved up when its owner's last position arrived, in units.</summary>
    float reserve;

    /// <summary>The swarm's last known position on its owner's peer.</summary>
    public Vector3 ToldPlace { get; private set; }

    /// <summary>Starts over where the swarm appears. Positions from before may still be on their way, so it can't have gone anywhere yet.</summary>
    public void BeginAt(Vector3 place) => (ToldPlace, toldAt, leeway) = (SwarmBounds.NearestInField(place), Time.Real, 0);

    /// <summary>Counts a physics step.</summary>
    /// <param name="way">How far the swarm has moved here. Others may have pushed it farther than it can walk.</param>
    public void Step(float way) =>
        // While this game stands still, the owner's swarm goes on. The few steps that follow stand for all that time.
        leeway += Haste * Math.Max(pace.GetFastest() * Time.Step, way) * Time.RealDelta / Time.Delta;

    /// <summary>Follows the owner's new position no farther than the swarm can have gone.</summary>
    /// <param name="canJudge">False if this peer doesn't know where the swarm was. Then it believes any place in the field.</param>
    public void Hear(Vector3 place, bool canJudge)
    {
        var next = SwarmBounds.NearestInField(place);
        if (canJudge)
        {
            var fastest = pace.GetFastest();
            leeway = Math.Min(leeway, fastest * LongestReserve);
            next = Cut.Way(ToldPlace, next, leeway);
            var limit = fastest * (float)Math.Clamp(Time.Real - toldAt, UsualReserve, LongestReserve);
            // What was saved in a silence remains: messages may have been late ever since, and then arrive in time again.
            leeway = reserve = Math.Min(leeway - Vector3.Distance(ToldPlace, next), Math.Max(reserve, limit));
        }
        (ToldPlace, toldAt) = (next, Time.Real);
    }
}
