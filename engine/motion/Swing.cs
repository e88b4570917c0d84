namespace Skirmora.Engine;

/// <summary>A curve that leaves 0, swings from side to side and returns to 0.</summary>
readonly struct Swing
{
    /// <summary>Added for each swing to choose its strength. The strengths then look random, but are spread evenly.</summary>
    const float GoldenRatio = 0.618034f;

    readonly int turns;
    readonly bool fades;

    // The range of random strengths for swings in one direction, and for those in the other.
    readonly Between there, back;
    readonly float chance;

    /// <param name="vibrato">Swings per second.</param>
    Swing(float seconds, int vibrato, bool fades, Between there, Between back)
    {
        turns = Math.Max(2, (int)(seconds * vibrato));
        (this.fades, this.there, this.back, chance) = (fades, there, back, Dice.Effects.Float());
    }

    /// <summary>The swinging after a single push, which dies away.</summary>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Swing Punch(float seconds, int vibrato, float elasticity) =>
        new(seconds, vibrato, fades: true, new(1, 1), new(-elasticity, -elasticity));

    /// <summary>Swings of random strength.</summary>
    /// <param name="randomness">In degrees: at 0 it shakes evenly, at 90 with random strength, at 180 in random directions.</param>
    public static Swing Shake(float seconds, int vibrato, float randomness, bool fades)
    {
        var side = Dice.Effects.Chance(0.5f) ? 1 : -1;
        var least = 1 - randomness / 90;
        return new(seconds, vibrato, fades, new(side * least, side), new(-side * least, -side));
    }

    float StrengthAt(int turn)
    {
        if (turn == 0 || turn == turns)
            return 0;
        var range = turn % 2 == 1 ? there : back;
        var left = fades ? (turns - turn) / (turns - 1f) : 1;
        return left * float.Lerp(range.From, range.To, (chance + turn * GoldenRatio) % 1);
    }

    public float At(float share)
    {
        var place = share * turns;
        var turn = Math.Clamp((int)place, 0, turns - 1);
        return float.Lerp(StrengthAt(turn), StrengthAt(turn + 1), Ease.InOutSine(place - turn));
    }
}
