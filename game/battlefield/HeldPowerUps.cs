namespace Skirmora;

/// <summary>
/// The power-ups that one army can use. Each has a number that is the same on every peer. Messages contain this number, so that each power-up works
/// only once, whatever order the messages arrive in.
/// </summary>
public sealed class HeldPowerUps
{
    /// <summary>In the order in which the army uses them. Only an army with a goat carries two.</summary>
    readonly List<Numbered> held = [];

    /// <summary>
    /// The power-ups that the army had before it died or won new ones. Each can still be used once, because the player may have used it before
    /// hearing of the loss.
    /// </summary>
    readonly List<Numbered> lost = [];

    /// <summary>The power-up that is used next.</summary>
    public PowerUpType First => held is [var first, ..] ? first.Type : PowerUpType.None;

    /// <summary>The power-up that is used after the first.</summary>
    public PowerUpType Second => held is [_, var second] ? second.Type : PowerUpType.None;

    /// <summary>The first power-up's number; 0 for none. The second one has the next number.</summary>
    public int Number => held is [var first, ..] ? first.Number : 0;

    public bool HasBomb(int number) => held.Contains(new(PowerUpType.Bomb, number)) || lost.Contains(new(PowerUpType.Bomb, number));

    /// <summary>Replaces the army's power-ups with those from a shrine.</summary>
    public void Win(PowerUpType first, PowerUpType second, int number)
    {
        Lose();
        Fill(held, first, second, number);
    }

    /// <summary>
    /// Adds the power-ups from a potion. An army that already has power-ups can't drink such a potion. If it has some anyway, it won them at the same
    /// moment: it keeps them, and the potion's power-ups count as lost.
    /// </summary>
    public void Drink(PowerUpType first, PowerUpType second, int number) =>
        Fill(held.Count == 0 ? held : lost, first, second, number);

    /// <summary>
    /// Sets the army's power-ups to those that the master reports. Others count as lost, because the army's player may still use them before hearing that
    /// the master doesn't know them.
    /// </summary>
    public void Learn(PowerUpType first, PowerUpType second, int number)
    {
        lost.AddRange(held);
        Fill(held, first, second, number);
        lost.RemoveAll(held.Contains);
    }

    static void Fill(List<Numbered> hands, PowerUpType first, PowerUpType second, int number)
    {
        hands.Clear();
        if (first != PowerUpType.None)
            hands.Add(new(first, number));
        if (second != PowerUpType.None)
            hands.Add(new(second, unchecked(number + 1)));
    }

    /// <summary>Marks the army's power-ups as lost, because it has died or gets new ones.</summary>
    public void Lose()
    {
        lost.Clear();
        lost.AddRange(held);
        held.Clear();
    }

    /// <summary>Discards lost power-ups. Called when the army respawns, because by then its player knows of the loss.</summary>
    public void ForgetLost() => lost.Clear();

    /// <summary>Removes and returns the power-up with this number; none if it was already used, or never won.</summary>
    public PowerUpType Take(int number)
    {
        var type = Take(held, number);
        return type != PowerUpType.None ? type : Take(lost, number);
    }

    static PowerUpType Take(List<Numbered> hands, int number)
    {
        for (var i = 0; i < hands.Count; i++)
            if (hands[i] is var wanted && wanted.Number == number)
            {
                hands.RemoveAt(i);
                return wanted.Type;
            }
        return PowerUpType.None;
    }

    readonly record struct Numbered(PowerUpType Type, int Number);
}
