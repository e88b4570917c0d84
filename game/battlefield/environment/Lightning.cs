namespace Skirmora.Environments;

/// <summary>Lightning that strikes the same place from time to time. It is only decoration, and harms nobody.</summary>
public sealed class Lightning(Sprite bolt) : Component, IFrame
{
    /// <summary>How many seconds a bolt is visible. It flickers twice in that time.</summary>
    const float Length = 0.28f;

    readonly Picture[] bolts = Pictures.Frames("effect/lightning");
    float next = Dice.Effects.Float(1, 6);

    void IFrame.Frame()
    {
        next -= Time.Delta;
        bolt.Picture = next > 0 ? null : bolts[(int)(-next / Length * 2 * bolts.Length) % bolts.Length];
        if (next < -Length)
            next = Dice.Effects.Float(4, 12);
    }
}
