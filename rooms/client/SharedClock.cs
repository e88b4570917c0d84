namespace Skirmora.Rooms;

/// <summary>The service's time, as well as it can be known from here.</summary>
sealed class SharedClock(Func<double> local)
{
    double offset;
    double bestDelay = double.PositiveInfinity;
    double last;

    public bool IsKnown => bestDelay < double.PositiveInfinity;

    /// <summary>Seconds, never going back; 0 until known.</summary>
    public double Now => IsKnown ? last = Math.Max(last, local() + offset) : 0;

    public void Forget()
    {
        bestDelay = double.PositiveInfinity;
        last = 0;
    }

    /// <summary>Called when the answer to a message sent at <paramref name="sentAt"/> arrives. The server read its clock in between.</summary>
    public void Learn(double serverTime, double sentAt)
    {
        var delay = local() - sentAt;
        // The quickest answer tells the most. Its worth fades, so that the clocks can't drift apart.
        if (delay > bestDelay)
        {
            bestDelay += (delay - bestDelay) * 0.05;
            // The server read its clock between question and answer. What doesn't fit that is out of date: this machine has slept.
            offset = Math.Clamp(offset, serverTime - local(), serverTime - sentAt);
            return;
        }
        bestDelay = delay;
        offset = serverTime + delay / 2 - local();
    }
}
