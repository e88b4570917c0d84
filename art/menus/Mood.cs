namespace Skirmora.Art;

/// <summary>What a face shows.</summary>
enum Mood
{
    Neutral,
    Happy,
    Worried,
}
