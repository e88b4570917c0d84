using System.Runtime.CompilerServices;

namespace Skirmora.Engine;

/// <summary>The strings that were built before, so that building them again makes no garbage.</summary>
static class KnownStrings
{
    /// <summary>At most this many strings are cached: more than a battle needs, but still little memory.</summary>
    const int MostKnown = 10_000;

    static readonly HashSet<string> Known = [];
    static readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> ByLetters = Known.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <summary>Returns the same string whenever the text is the same, and clears the text.</summary>
    public static string Find(ref DefaultInterpolatedStringHandler text)
    {
        if (!ByLetters.TryGetValue(text.Text, out var known))
        {
            if (Known.Count == MostKnown)
                Known.Clear();
            Known.Add(known = text.Text.ToString());
        }
        text.Clear();
        return known;
    }
}
