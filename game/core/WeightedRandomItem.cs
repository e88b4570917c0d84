namespace Skirmora;

/// <summary>Something to draw, with its weight.</summary>
public readonly record struct WeightedRandomItem<TIdentifier>(TIdentifier Identifier, int Weight);
