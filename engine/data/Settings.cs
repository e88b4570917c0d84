using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>
/// What the game remembers on this machine, by key. It lives in memory until a folder is opened; from then on a crash at any moment
/// leaves the last flushed state or the one before, whole.
/// </summary>
public static class Settings
{
    const string FileName = "settings.json";
    const double SecondsBetweenFlushes = 1;

    static readonly Dictionary<string, object> Values = [];
    static volatile bool isChanged;
    static double lastFlush;
    static Task writing = Task.CompletedTask;

    static Settings() => App.OnRestart(Close);

    /// <summary>The folder of the player's files, or null while nothing is kept.</summary>
    public static string? Folder { get; private set; }

    /// <summary>Where the user's own settings lie.</summary>
    public static string UserFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Skirmora");

    /// <summary>Reads the settings of a profile; without a folder, the user's own.</summary>
    public static void Open(string? folder = null)
    {
        Close();
        folder ??= UserFolder;
        try
        {
            Directory.CreateDirectory(folder);
            var file = Path.Combine(folder, FileName);
            if (File.Exists(file))
                Read(file);
            Folder = folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Nothing will be remembered, '{folder}' can't be used: {error.Message}");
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

    /// <summary>Returns once every change is on the disk.</summary>
    public static void Flush()
    {
        writing.Wait();
        if (isChanged && Folder != null)
            StartWriting().Wait();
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
        Values.Clear();
        (Folder, isChanged, lastFlush) = (null, false, double.NegativeInfinity);
    }

    static void Read(string file)
    {
        if (Json.Parse(File.ReadAllText(file), out var reason) is not JsonObject json)
        {
            var aside = $"{file}.broken-{Time.Utc:yyyyMMdd-HHmmss}";
            File.Move(file, aside, overwrite: true);
            Log.Error($"The settings can't be read and are kept as '{aside}'. {reason}");
            return;
        }
        foreach (var (key, value) in json)
            Values[key] = value?.GetValueKind() switch
            {
                JsonValueKind.True or JsonValueKind.False => value.AsBool(),
                JsonValueKind.Number when int.TryParse(value.AsText(), out var whole) => whole,
                JsonValueKind.Number => value.AsFloat(),
                _ => value.AsText(),
            };
    }

    static Task StartWriting()
    {
        var (file, state) = (Path.Combine(Folder!, FileName), Values.ToArray());
        (isChanged, lastFlush) = (false, Time.Real);
        return writing = Task.Run(() => Replace(file, Json.Write(Written(state), indented: true)));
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

    static void Replace(string file, string text)
    {
        try
        {
            var next = file + ".new";
            using (var stream = File.Create(next))
            {
                stream.Write(Encoding.UTF8.GetBytes(text));
                stream.Flush(flushToDisk: true);
            }
            File.Move(next, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isChanged = true;
            Log.Error($"The settings could not be written: {error.Message}");
        }
    }
}
