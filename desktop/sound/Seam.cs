namespace Skirmora.Desktop;

/// <summary>Keeps one channel of a loop from clicking: its end and its start never meet exactly.</summary>
struct Seam
{
    /// <summary>The share of the gap that is left a sample later: it is gone after about 10 ms.</summary>
    const float Decay = 0.99f;

    float last, gap;

    /// <summary>Called before the first sample after the jump: shifts it to where the sound was.</summary>
    public void Close(float first) => gap = last - first;

    public float Pass(float sample)
    {
        last = sample + gap;
        gap *= Decay;
        return last;
    }
}
