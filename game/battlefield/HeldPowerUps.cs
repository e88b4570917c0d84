namespace Skirmora;

/// <summary>
/// The power-ups that one army can use. Each has a number that all peers know, and whoever uses, loses or replaces it names that number. So each
/// works once, in whatever order the news arrives.
/// </summary>
public sealed class HeldPowerUps
{
    /// <summary>In the order in which the army uses them. Only an army with a goat carries two.</summary>
    readonly List<Numbered> held = [];

    /// <summary>
    /// What the army held until it fell or won something else. Each can still be used once: the player may have done so before hearing of the loss.
    /// </summary>
    readonly List<Numbered> lost = [];

    /// <summary>The power-up that is used next.</summary>
    public PowerUpType First => held is [var first, ..] ? first.Type : PowerUpType.None;

    /// <summary>The one that follows it.</summary>
    public PowerUpType Second => held is [_, var second] ? second.Type : PowerUpType.None;

    /// <summary>The number of the first one; 0 for none. The second one has the next number.</summary>
    public int Number => held is [var first, ..] ? first.Number : 0;

    public bool HasBomb(int number) => held.Contains(new(PowerUpType.Bomb, number)) || lost.Contains(new(PowerUpType.Bomb, number));

    /// <summary>A shrine gives the army these instead of what it holds.</summary>
    public void Win(PowerUpType first, PowerUpType second, int number)
    {
        Lose();
        Fill(held, first, second, number);
    }

    /// <summary>
    /// A potion gives the army these. Nobody can drink while holding a power-up, so if the army already holds one here, it won that at the same
    /// moment, and it replaces what the potion gave.
    /// </summary>
    public void Drink(PowerUpType first, PowerUpType second, int number) =>
        Fill(held.Count == 0 ? held : lost, first, second, number);

    /// <summary>The master says what the army holds.</summary>
    public void Learn(PowerUpType first, PowerUpType second, int number) => Fill(held, first, second, number);

    static void Fill(List<Numbered> hands, PowerUpType first, PowerUpType second, int number)
    {
        hands.Clear();
        if (first != PowerUpType.None)
            hands.Add(new(first, number));
        if (second != PowerUpType.None)
            hands.Add(new(second, unchecked(number + 1)));
    }

    /// <summary>The army has fallen, or gets something else.</summary>
    public void Lose()
    {
        lost.Clear();
        lost.AddRange(held);
        held.Clear();
    }

    /// <summary>The army is back, so its player knows that it fell.</summary>
    public void ForgetLost() => lost.Clear();

    /// <summary>Takes out the one with this number. There is none if it was used before, or never won.</summary>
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
