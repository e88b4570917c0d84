namespace Skirmora.Tests;

/// <summary>Finds differences between what several players see, and measures how long each difference lasts.</summary>
public sealed class Agreement
{
    /// <summary>
    /// How far players' points and clocks may differ: soldiers join and fall at slightly different moments, and the clocks aren't perfectly in sync.
    /// </summary>
    const int PointsApart = 100, SecondsApart = 1;

    /// <summary>When players began to disagree about each thing; infinity once that was reported.</summary>
    readonly Dictionary<string, double> apartSince = [];

    /// <summary>Reports each difference once, after it has lasted longer than the patience: what it is about, and who sees what.</summary>
    /// <param name="views">What each player sees, by the player's name.</param>
    public IEnumerable<string> FindDifferences(double now, double patience, IReadOnlyDictionary<string, Dictionary<string, string>> views)
    {
        foreach (var subject in views.Values.SelectMany(view => view.Keys).Union(apartSince.Keys).ToArray())
        {
            var seen = views.ToDictionary(view => view.Key, view => view.Value.GetValueOrDefault(subject, "none"));
            if (IsAlike(subject, seen.Values))
                apartSince.Remove(subject);
            else if (now >= apartSince.GetValueOrDefault(subject, now) + patience)
            {
                apartSince[subject] = double.PositiveInfinity;
                yield return $"{subject}: {string.Join(", ", seen.Select(view => $"{view.Key} {view.Value}"))}";
            }
            else
                apartSince.TryAdd(subject, now);
        }
    }

    /// <summary>Interrupts the comparison. Differences found after that count as new, unless they were already reported.</summary>
    public void LookAway()
    {
        foreach (var (subject, since) in apartSince)
            if (double.IsFinite(since))
                apartSince.Remove(subject);
    }

    static bool IsAlike(string subject, IReadOnlyCollection<string> seen)
    {
        if (seen.Distinct().Count() <= 1)
            return true;
        var tolerance = subject == "clock" ? SecondsApart : subject.StartsWith("points") ? PointsApart : 0;
        var numbers = tolerance == 0 ? [] : seen.Select(value => int.TryParse(value, out var number) ? number : 0).ToArray();
        return tolerance > 0 && numbers.Max() - numbers.Min() <= tolerance;
    }
}
