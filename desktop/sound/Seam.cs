namespace Skirmora.Desktop;

/// <summary>Prevents clicks in one channel of a loop, whose end and start never match exactly.</summary>
struct Seam
{
    /// <summary>How much of the gap remains after each sample. After about 10 ms it can't be heard any more.</summary>
    const float Decay = 0.99f;

    float last, gap;

    /// <summary>Called with the first sample after the jump back to the start. It is shifted to the level of the last one before the jump.</summary>
    public void Close(float first) => gap = last - first;

    public float Pass(float sample)
    {
        last = sample + gap;
        gap *= Decay;
        return last;
    }
}
