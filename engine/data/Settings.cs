using System.Buffers;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>
/// Everything that the game remembers on this machine, by key. It is only kept in memory until a folder is opened; from then on, a crash at any moment
/// leaves the last flushed state or the one before it intact. Only one running copy of the game can use a folder at a time.
/// </summary>
public static class Settings
{
    const string FileName = "settings.json";

    /// <summary>The previous version of the file, in case the latest one can't be read.</summary>
    const string PreviousFileName = "settings.previous.json";
    const double SecondsBetweenFlushes = 1;

    /// <summary>At most this many copies of the game can run at the same time, each with its own settings folder.</summary>
    const int MaxGames = 16;

    static readonly Dictionary<string, Entry> Values = [];

    /// <summary>A buffer for the file, and its writer. Both are reused, because a battle saves again and again.</summary>
    static readonly ArrayBufferWriter<byte> Written = new();
    static readonly Utf8JsonWriter Writer = new(Written, new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, Indented = true });

    static volatile bool isChanged, hasFailed;
    static double lastFlush;
    static Task writing = Task.CompletedTask;

    /// <summary>The lock file, kept open while the folder is in use. The system closes it when the program ends, even after a crash.</summary>
    static FileStream? hold;

    static Settings() => App.OnRestart(Close);

    enum Kind
    {
        Text,
        Int,
        Float,
        Bool,

        /// <summary>Anything that only a newer version of the game stores, such as a list. It is written again as it was.</summary>
        Other,
    }

    /// <summary>The value of a key. A struct, so that storing a new number allocates no memory.</summary>
    readonly record struct Entry(Kind Kind, double Number, string Text = "");

    /// <summary>The folder for the player's files; null while nothing is saved to disk.</summary>
    public static string? Folder { get; private set; }

    /// <summary>Whether the folder can't be used, or the last state couldn't be written: new data would be lost on exit.</summary>
    public static bool HasFailed => hasFailed;

    /// <summary>The folder of the user's own settings, even if nothing can be written there.</summary>
    public static string UserFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Skirmora");

    /// <summary>
    /// Reads the settings in a folder, by default the user's own. If another copy of the game is already using it, opens the first free
    /// subfolder instead.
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
            hasFailed = true;
            Log.Error($"Nothing will be remembered, '{folder}' can't be used: {error.Message}");
        }
    }

    /// <summary>Locks and returns the folder, or its first subfolder that no other copy of the game is using.</summary>
    static string Hold(string folder)
    {
        for (var game = 1; ; game++)
        {
            var own = game == 1 ? folder : Path.Combine(folder, $"{game}");
            Directory.CreateDirectory(own);
            try
            {
                hold = HeldFiles.Use(Path.Combine(own, "lock"), static file => new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
                return own;
            }
            catch (IOException) when (game < MaxGames)
            {
            }
        }
    }

    /// <summary>The text under a key. Like the next three methods, returns <paramref name="missing"/> if there is no value of this type.</summary>
    public static string Text(string key, string missing = "") => Find(key, Kind.Text)?.Text ?? missing;

    /// <summary>The integer under a key.</summary>
    public static int Int(string key, int missing = 0) => (int?)Find(key, Kind.Int)?.Number ?? missing;

    /// <summary>The number under a key.</summary>
    public static float Float(string key, float missing = 0) => (float?)Find(key, Kind.Float)?.Number ?? missing;

    /// <summary>The boolean under a key.</summary>
    public static bool Bool(string key, bool missing = false) => Find(key, Kind.Bool) is { } entry ? entry.Number != 0 : missing;

    /// <summary>Stores a text under a key, replacing any other value.</summary>
    public static void SetText(string key, string value) => Set(key, Of(value));

    /// <summary>Stores an integer under a key, replacing any other value.</summary>
    public static void SetInt(string key, int value) => Set(key, Of(value));

    /// <summary>Stores a finite number under a key, replacing any other value.</summary>
    public static void SetFloat(string key, float value)
    {
        if (float.IsFinite(value))
            Set(key, Of(value));
        else
            Log.Error($"Setting '{key}' can't become {value}.");
    }

    /// <summary>Stores a boolean under a key, replacing any other value.</summary>
    public static void SetBool(string key, bool value) => Set(key, Of(value));

    /// <summary>Whether anything is stored under a key.</summary>
    public static bool Has(string key) => Values.ContainsKey(key);

    /// <summary>Deletes the value under a key.</summary>
    public static void Delete(string key) => isChanged |= Values.Remove(key);

    /// <summary>Writes all changes to the disk. False if that fails, for example because the disk is full.</summary>
    public static bool Flush() => Flush(Timeout.InfiniteTimeSpan);

    /// <summary>The same, but returns false if the disk takes longer than this. Writing then continues in the background.</summary>
    public static bool Flush(TimeSpan patience)
    {
        if (Folder == null || !writing.Wait(patience))
            return false;
        if (isChanged)
            StartWriting();
        return writing.Wait(patience) && !isChanged;
    }

    /// <summary>Writes the changes to the disk in the background, at most once a second.</summary>
    internal static void EndOfFrame()
    {
        if (isChanged && Folder != null && writing.IsCompleted && Time.Real >= lastFlush + SecondsBetweenFlushes)
            StartWriting();
    }

    static Entry Of(string value) => new(Kind.Text, 0, value);
    static Entry Of(int value) => new(Kind.Int, value);
    static Entry Of(float value) => new(Kind.Float, value);
    static Entry Of(bool value) => new(Kind.Bool, value ? 1 : 0);

    static Entry? Find(string key, Kind kind) => Values.TryGetValue(key, out var entry) && entry.Kind == kind ? entry : null;

    static void Set(string key, Entry value)
    {
        if (Values.TryGetValue(key, out var old) && old == value)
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
        (Folder, isChanged, hasFailed, lastFlush) = (null, false, false, double.NegativeInfinity);
    }

    /// <summary>Reads a settings file. False if it is missing or invalid.</summary>
    static bool Read(string file)
    {
        if (!File.Exists(file))
            return false;
        if (Json.Parse(HeldFiles.Use(file, File.ReadAllText), out var reason) is not JsonObject json)
        {
            var aside = $"{file}.broken-{Time.Utc:yyyyMMdd-HHmmss}";
            File.Move(file, aside, overwrite: true);
            Log.Error($"The settings can't be read and are kept as '{aside}'. {reason}");
            return false;
        }
        foreach (var (key, value) in json)
            Values[key] = value?.GetValueKind() switch
            {
                JsonValueKind.True or JsonValueKind.False => Of(value.AsBool()),
                JsonValueKind.Number when int.TryParse(value.AsText(), out var whole) => Of(whole),
                JsonValueKind.Number when IsFloat(value.AsText()) => Of(value.AsFloat()),
                JsonValueKind.String => Of(value.AsText()),
                _ => new(Kind.Other, 0, value?.ToJsonString() ?? "null"),
            };
        return true;
    }

    /// <summary>Whether a float keeps all digits of the number.</summary>
    static bool IsFloat(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out var number)
        && double.Parse(((float)number).ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture) == number;

    /// <summary>Writes the current state in the background. The last write must have finished.</summary>
    static void StartWriting()
    {
        (isChanged, lastFlush) = (false, Time.Real);
        Write();
        writing = Task.Factory.StartNew(static folder => Replace((string)folder!), Folder, default, default, TaskScheduler.Default);
    }

    static void Write()
    {
        Written.ResetWrittenCount();
        Writer.Reset();
        Writer.WriteStartObject();
        foreach (var (key, value) in Values)
        {
            Writer.WritePropertyName(key);
            switch (value.Kind)
            {
                case Kind.Text: Writer.WriteStringValue(value.Text); break;
                case Kind.Int: Writer.WriteNumberValue((int)value.Number); break;
                case Kind.Float: Writer.WriteRawValue(TextOf((float)value.Number)); break;
                case Kind.Bool: Writer.WriteBooleanValue(value.Number != 0); break;
                case Kind.Other: Writer.WriteRawValue(value.Text); break;
            }
        }
        Writer.WriteEndObject();
        Writer.Flush();
    }

    /// <summary>A float without a fraction is written with ".0", so that it is read as a float again.</summary>
    static string TextOf(float number)
    {
        var text = number.ToString(CultureInfo.InvariantCulture);
        return int.TryParse(text, out _) ? text + ".0" : text;
    }

    static void Replace(string folder)
    {
        try
        {
            // Outside of a battle, the game stands still meanwhile. So after waiting in vain, each save only tries once.
            if (hasFailed)
                WriteFile(folder);
            else
                HeldFiles.Use(folder, WriteFile);
            hasFailed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Writing is retried every second, so only the first failure is logged.
            if (!hasFailed)
                Log.Error($"The settings could not be written: {error.Message}");
            isChanged = hasFailed = true;
        }
    }

    static void WriteFile(string folder)
    {
        var file = Path.Combine(folder, FileName);
        var next = file + ".new";
        using (var stream = new FileStream(next, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            stream.Write(Written.WrittenSpan);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(file))
            File.Replace(next, file, Path.Combine(folder, PreviousFileName));
        else
            File.Move(next, file);
    }
}
