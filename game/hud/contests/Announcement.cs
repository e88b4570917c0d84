namespace Skirmora.UI;

/// <summary>News for everybody in a battle.</summary>
/// <param name="Sign">The name of a picture.</param>
/// <param name="Points">What there is to win, or what was won; 0 for nothing.</param>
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
