using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>
/// What the game remembers on this machine, by key. It lives in memory until a folder is opened; from then on a crash at any moment
/// leaves the last flushed state or the one before, whole. A folder belongs to one running game at a time.
/// </summary>
public static class Settings
{
    const string FileName = "settings.json";

    /// <summary>The state before the last one, in case that one can't be read.</summary>
    const string PreviousFileName = "settings.previous.json";
    const double SecondsBetweenFlushes = 1;

    /// <summary>So many games at most play side by side, each with a profile of its own.</summary>
    const int MaxGames = 16;

    static readonly Dictionary<string, object> Values = [];
    static volatile bool isChanged;
    static double lastFlush;
    static Task writing = Task.CompletedTask;

    /// <summary>Held as long as the folder is open. The system lets go of it when the program ends, however that happens.</summary>
    static FileStream? hold;

    static Settings() => App.OnRestart(Close);

    /// <summary>The folder of the player's files, or null while nothing is kept.</summary>
    public static string? Folder { get; private set; }

    /// <summary>Where the user's own settings lie.</summary>
    public static string UserFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Skirmora");

    /// <summary>
    /// Reads the settings of a profile; without a folder, the user's own. When another running game has it, this one takes the next
    /// profile, which lies in a folder within.
    /// </summary>
    public static void Open(string? folder = null)
    {
        Close();
        folder ??= UserFolder;
        try
        {
            Folder = Hold(folder);
            if (!Read(Path.Combine(Folder, FileName)))
                Read(Path.Combine(Folder, PreviousFileName));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Close();
            Log.Error($"Nothing will be remembered, '{folder}' can't be used: {error.Message}");
        }
    }

    /// <summary>Returns the first folder that no other game holds.</summary>
    static string Hold(string folder)
    {
        for (var game = 1; ; game++)
        {
            var own = game == 1 ? folder : Path.Combine(folder, $"{game}");
            Directory.CreateDirectory(own);
            try
            {
                hold = new(Path.Combine(own, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
                return own;
            }
            catch (IOException) when (game < MaxGames)
            {
            }
        }
    }

    /// <summary>The text under a key; like the next three, the given value when there is none of this kind.</summary>
    public static string Text(string key, string missing = "") => Get(key, missing);

    /// <summary>The whole number under a key.</summary>
    public static int Int(string key, int missing = 0) => Get(key, missing);

    /// <summary>The number under a key.</summary>
    public static float Float(string key, float missing = 0) => Get(key, missing);

    /// <summary>The switch under a key.</summary>
    public static bool Bool(string key, bool missing = false) => Get(key, missing);

    /// <summary>Remembers a text in place of what was under the key.</summary>
    public static void SetText(string key, string value) => Set(key, value);

    /// <summary>Remembers a whole number in place of what was under the key.</summary>
    public static void SetInt(string key, int value) => Set(key, value);

    /// <summary>Remembers a finite number in place of what was under the key.</summary>
    public static void SetFloat(string key, float value)
    {
        if (float.IsFinite(value))
            Set(key, value);
        else
            Log.Error($"Setting '{key}' can't become {value}.");
    }

    /// <summary>Remembers a switch in place of what was under the key.</summary>
    public static void SetBool(string key, bool value) => Set(key, value);

    /// <summary>Whether anything is remembered under a key.</summary>
    public static bool Has(string key) => Values.ContainsKey(key);

    /// <summary>Forgets what is under a key.</summary>
    public static void Delete(string key) => isChanged |= Values.Remove(key);

    /// <summary>Brings every change to the disk, and tells whether all is there: it isn't while the disk is full.</summary>
    public static bool Flush() => Flush(Timeout.InfiniteTimeSpan);

    /// <summary>The same, but waits no longer than that: a disk that is busy goes on with it then.</summary>
    public static bool Flush(TimeSpan patience)
    {
        if (isChanged && Folder != null)
            StartWriting();
        return writing.Wait(patience) && !isChanged && Folder != null;
    }

    /// <summary>Brings the changes to the disk in the background, at most once a second.</summary>
    internal static void EndOfFrame()
    {
        if (isChanged && Folder != null && writing.IsCompleted && Time.Real >= lastFlush + SecondsBetweenFlushes)
            StartWriting();
    }

    static T Get<T>(string key, T missing) => Values.TryGetValue(key, out var value) && value is T known ? known : missing;

    static void Set(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        Values[key] = value;
        isChanged = true;
    }

    static void Close()
    {
        writing.Wait();
        hold?.Dispose();
        hold = null;
        Values.Clear();
        (Folder, isChanged, lastFlush) = (null, false, double.NegativeInfinity);
    }

    /// <summary>False when there is nothing that can be read.</summary>
    static bool Read(string file)
    {
        if (!File.Exists(file))
            return false;
        if (Json.Parse(File.ReadAllText(file), out var reason) is not JsonObject json)
        {
            var aside = $"{file}.broken-{Time.Utc:yyyyMMdd-HHmmss}";
            File.Move(file, aside, overwrite: true);
            Log.Error($"The settings can't be read and are kept as '{aside}'. {reason}");
            return false;
        }
        foreach (var (key, value) in json)
            Values[key] = value?.GetValueKind() switch
            {
                JsonValueKind.True or JsonValueKind.False => value.AsBool(),
                JsonValueKind.Number when int.TryParse(value.AsText(), out var whole) => whole,
                JsonValueKind.Number => value.AsFloat(),
                _ => value.AsText(),
            };
        return true;
    }

    /// <summary>Writes this state after those that are still being written.</summary>
    static void StartWriting()
    {
        var (folder, state) = (Folder!, Values.ToArray());
        (isChanged, lastFlush) = (false, Time.Real);
        writing = writing.ContinueWith(_ => Replace(folder, Json.Write(Written(state), indented: true)), TaskScheduler.Default);
    }

    static JsonObject Written(KeyValuePair<string, object>[] state)
    {
        var json = new JsonObject();
        foreach (var (key, value) in state)
            json[key] = value switch
            {
                int whole => whole,
                float number => Written(number),
                bool isOn => isOn,
                _ => (string)value,
            };
        return json;
    }

    /// <summary>A float without a fraction is written with one: so it is read as a float again.</summary>
    static JsonNode? Written(float number)
    {
        var text = number.ToString(CultureInfo.InvariantCulture);
        return JsonNode.Parse(int.TryParse(text, out _) ? text + ".0" : text);
    }

    static void Replace(string folder, string text)
    {
        var file = Path.Combine(folder, FileName);
        try
        {
            var next = file + ".new";
            using (var stream = File.Create(next))
            {
                stream.Write(Encoding.UTF8.GetBytes(text));
                stream.Flush(flushToDisk: true);
            }
            if (File.Exists(file))
                File.Replace(next, file, Path.Combine(folder, PreviousFileName));
            else
                File.Move(next, file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isChanged = true;
            Log.Error($"The settings could not be written: {error.Message}");
        }
    }
}
