namespace Skirmora;

/// <summary>Something to draw, and its share.</summary>
public readonly record struct WeightedRandomItem<TIdentifier>(TIdentifier Identifier, int Weight);
