namespace Skirmora.Desktop;

/// <summary>Cuts off the low tones of one channel.</summary>
struct HighPass
{
    float lastIn, lastOut;

    /// <summary>Filters the next sample.</summary>
    /// <param name="cutoff">Where the cut lies, from 0 for the lowest tone to 1 for half the sample rate.</param>
    public float Pass(float sample, float cutoff)
    {
        lastOut = (lastOut + sample - lastIn) / (1 + MathF.PI * cutoff);
        lastIn = sample;
        return lastOut;
    }
}
