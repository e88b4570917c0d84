namespace Skirmora.Environments;

/// <summary>Something of a map and where it stands.</summary>
/// <param name="Radius">Of the ground that it takes up; 0 where that doesn't matter.</param>
public readonly record struct MapSpot(string Kind, Vector3 Place, float Radius);
