namespace Skirmora.Art;

/// <summary>The mood that a face shows.</summary>
enum Mood
{
    Neutral,
    Happy,
    Worried,
}
