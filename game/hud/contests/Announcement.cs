namespace Skirmora.UI;

/// <summary>An announcement during a battle.</summary>
/// <param name="Sign">The name of a picture.</param>
/// <param name="Points">The points that can be won, or have been won; 0 for none.</param>
public sealed record Announcement(string Sign, string Title, string Text, int Points = 0)
{
    public enum Mood
    {
        News,
        Victory,
        Defeat,
    }

    public Mood Tells { get; init; }
}
