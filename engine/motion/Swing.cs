namespace Skirmora.Engine;

/// <summary>A course that leaves 0, swings from side to side and comes back to 0.</summary>
sealed class Swing
{
    readonly float[] turns;

    /// <param name="vibrato">Turns a second.</param>
    Swing(float seconds, int vibrato) => turns = new float[Math.Max(2, (int)(seconds * vibrato)) + 1];

    /// <summary>One blow that dies away.</summary>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Swing Punch(float seconds, int vibrato, float elasticity)
    {
        var swing = new Swing(seconds, vibrato);
        for (var i = 1; i < swing.turns.Length - 1; i++)
            swing.turns[i] = swing.LeftAt(i) * (i % 2 == 1 ? 1 : -elasticity);
        return swing;
    }

    /// <summary>Swings of chance strength.</summary>
    /// <param name="randomness">Degrees: 0 shakes evenly, 90 to any strength, 180 to any side.</param>
    public static Swing Shake(float seconds, int vibrato, float randomness, bool fades)
    {
        var swing = new Swing(seconds, vibrato);
        var side = Dice.Effects.Chance(0.5f) ? 1 : -1;
        for (var i = 1; i < swing.turns.Length - 1; i++, side = -side)
            swing.turns[i] = side * Dice.Effects.Float(1 - randomness / 90, 1) * (fades ? swing.LeftAt(i) : 1);
        return swing;
    }

    /// <summary>The strength that is left at a turn: 1 at the first, 0 at the last.</summary>
    float LeftAt(int turn) => (turns.Length - 1 - turn) / (turns.Length - 2f);

    public float At(float share)
    {
        var place = share * (turns.Length - 1);
        var turn = Math.Clamp((int)place, 0, turns.Length - 2);
        return float.Lerp(turns[turn], turns[turn + 1], Ease.InOutSine(place - turn));
    }
}
