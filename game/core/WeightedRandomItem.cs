namespace Skirmora;

/// <summary>Something that can be chosen at random, with its weight.</summary>
public readonly record struct WeightedRandomItem<TIdentifier>(TIdentifier Identifier, int Weight);
