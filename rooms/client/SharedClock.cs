namespace Skirmora.Rooms;

/// <summary>An estimate of the service's time.</summary>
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
        // The quickest answer is the most accurate. The best delay is slowly raised, so that a newer answer replaces it before the clocks drift apart.
        if (delay > bestDelay)
        {
            bestDelay += (delay - bestDelay) * 0.05;
            // The server read its clock between question and answer. An offset that contradicts this is out of date, because this machine has slept.
            offset = Math.Clamp(offset, serverTime - local(), serverTime - sentAt);
            return;
        }
        bestDelay = delay;
        offset = serverTime + delay / 2 - local();
    }
}
