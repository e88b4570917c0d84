using System.Globalization;

namespace Skirmora.Desktop;

/// <summary>The options on the command line.</summary>
sealed record Options
{
    public const string Help = """
        ./play [options]

          --show [NAME]            shows one scene, template or picture of the gallery; without a name, lists them all
          --screenshot FILE        plays the first seconds without a window, saves the last picture and quits
          --seconds NUMBER         how long it plays before that picture; 4 by default
          --size WIDTHxHEIGHT      the size of the window or picture, in pixels
          --profile NAME           keeps the player's files under this name, so that several games can run side by side
          --server HOST:PORT       plays with others on this server; wss://HOST:PORT if it speaks TLS
                                   to stop returning there, name your own machine: localhost:7777
          --invited-by NUMBER      the number of the player who invited you
          --seed NUMBER            starts the random numbers from this one, so that chance repeats itself
          --skip-tutorial [LEVEL]  starts after the tutorial, at this level or above
          --developer              F1 opens a panel for trying things out: levels, purses, contests, a bad network
          --help                   shows this

        F11 switches to full screen and back, F12 saves a picture.
        """;

    /// <summary>What the gallery shows; empty for a list of everything.</summary>
    public string? Show { get; private set; }

    /// <summary>The file in which to save a picture before the program quits.</summary>
    public string? Screenshot { get; private set; }

    /// <summary>How long to play before the picture is saved.</summary>
    public float Seconds { get; private set; } = 4;

    /// <summary>The window's width and height in pixels.</summary>
    public (int Width, int Height)? Size { get; private set; }

    public string? Profile { get; private set; }

    /// <summary>
    /// The address of the server on which to meet other players; null if the player names none. Kept as it was typed, because the profile helps to
    /// read it.
    /// </summary>
    public string? Server { get; private set; }

    /// <summary>The number of the player who invited this one, or empty.</summary>
    public string InvitedBy { get; private set; } = "";

    public int? Seed { get; private set; }

    /// <summary>The level to begin at without the tutorial; null to play the tutorial.</summary>
    public int? LevelWithoutTutorial { get; private set; }

    public bool IsDeveloper { get; private set; }

    public bool WantsHelp { get; private set; }

    /// <summary>Reads the command line; null and the reason if it is invalid.</summary>
    public static Options? Read(string[] words, out string reason)
    {
        reason = "";
        // Some chats and mail programs turn the two hyphens of a copied invitation into a dash.
        words = [.. from word in words select word is ['—' or '–', ..] ? $"--{word[1..]}" : word];
        var options = new Options();
        for (var i = 0; i < words.Length; i++)
        {
            var option = words[i];
            var value = i + 1 < words.Length && !words[i + 1].StartsWith("--") ? words[++i] : null;
            reason = options.Take(option, value) switch
            {
                true => "",
                false => $"The value for {option} is missing or not valid.",
                null => $"There is no option {option}.",
            };
            if (reason != "")
                return null;
        }
        return options;
    }

    /// <summary>False if the value isn't valid, null if there is no such option.</summary>
    bool? Take(string option, string? value)
    {
        switch (option)
        {
            case "--show":
                Show = value ?? "";
                return true;
            case "--screenshot":
                Screenshot = value;
                return value != null;
            case "--seconds":
                Seconds = float.TryParse(value, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;
                return Seconds is > 0 and <= 3600;
            case "--size":
                Size = ReadSize(value);
                return Size != null;
            case "--profile":
                Profile = value;
                return value != null && value.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
            case "--server":
                Server = value;
                return Servers.ReadAddress(value) != null;
            case "--invited-by":
                InvitedBy = value ?? "";
                return uint.TryParse(value, CultureInfo.InvariantCulture, out _);
            case "--seed":
                Seed = int.TryParse(value, CultureInfo.InvariantCulture, out var seed) ? seed : null;
                return Seed != null;
            case "--skip-tutorial":
                LevelWithoutTutorial = value == null ? 2 : int.TryParse(value, CultureInfo.InvariantCulture, out var level) ? level : null;
                return LevelWithoutTutorial > 0;
            case "--developer":
                IsDeveloper = true;
                return value == null;
            case "--help" or "-h":
                WantsHelp = true;
                return true;
            default:
                return null;
        }
    }

    static (int, int)? ReadSize(string? value)
    {
        var numbers = (value ?? "").Split('x').Select(number => int.TryParse(number, CultureInfo.InvariantCulture, out var size) ? size : 0);
        return numbers.ToArray() is [>= 100 and <= 8192 and var width, >= 100 and <= 8192 and var height] ? (width, height) : null;
    }
}
