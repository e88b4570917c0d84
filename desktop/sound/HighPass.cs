namespace Skirmora.Desktop;

/// <summary>Cuts off the low frequencies of one channel.</summary>
struct HighPass
{
    float lastIn, lastOut;

    /// <summary>Filters the next sample.</summary>
    /// <param name="cutoff">The cutoff frequency, from 0 for the lowest to 1 for half the sample rate.</param>
    public float Pass(float sample, float cutoff)
    {
        lastOut = (lastOut + sample - lastIn) / (1 + MathF.PI * cutoff);
        lastIn = sample;
        return lastOut;
    }
}
