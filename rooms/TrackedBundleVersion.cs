namespace Skirmora;

/// <summary>The versions of the game. Add new ones at the end of the list.</summary>
public sealed class TrackedBundleVersion
{
    static readonly string[] Versions =
    [
        "2.2.0", "2.3.0", "2.3.0a", "3.0.0", "3.2.0", "3.2.1", "3.2.5", "3.2.6", "3.2.7",
        "3.2.8", "3.3.0", "3.4.0", "3.4.1", "3.4.2", "3.4.3", "3.4.5", "3.4.4", "3.5.0", "3.5.1", "3.5.2", "3.5.3", "3.5.4",
    ];

    public static TrackedBundleVersion Instance => field ??= new();

    public static TrackedBundleVersionInfo Current => Instance.History[^1];

    /// <summary>From the oldest to the newest.</summary>
    public IReadOnlyList<TrackedBundleVersionInfo> History { get; } =
        [.. Versions.Select((version, index) => new TrackedBundleVersionInfo(version, index))];
}
