namespace Skirmora.Desktop;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    public const string Help = """
        ./play [options]

          --screenshot FILE   saves a picture of the first seconds and ends
          --help              shows this
        """;

    /// <summary>Where to save a picture; the program ends after it.</summary>
    public string? Screenshot { get; private init; }

    public bool WantsHelp { get; private init; }

    /// <summary>Reads the command line; none, with the reason, when it can't be followed.</summary>
    public static Options? Read(string[] words, out string reason)
    {
        var options = new Options();
        reason = "";
        for (var i = 0; i < words.Length; i++)
        {
            var word = words[i];
            var next = i + 1 < words.Length && !words[i + 1].StartsWith("--") ? words[i + 1] : null;
            switch (word)
            {
                case "--help" or "-h":
                    options = options with { WantsHelp = true };
                    break;
                case "--screenshot" when next != null:
                    options = options with { Screenshot = next };
                    i++;
                    break;
                case "--screenshot":
                    reason = $"{word} needs a value.";
                    return null;
                default:
                    reason = $"There is no option {word}.";
                    return null;
            }
        }
        return options;
    }
}
