namespace Skirmora;

/// <summary>Something that the player owns, and how much of it.</summary>
/// <param name="Name">Such as "Gold" or "Potion 105".</param>
readonly record struct Belonging(string Name, long Amount)
{
    public static Belonging Of(RewardType type, int id, long amount) => new($"{type} {id}", amount);
}
