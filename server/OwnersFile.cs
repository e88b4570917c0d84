using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>What the server's owner writes into the data folder, read again whenever it changes.</summary>
/// <typeparam name="TJson">Whether it is a list or an object.</typeparam>
/// <typeparam name="T">What is made of it.</typeparam>
/// <param name="name">Of the file.</param>
/// <param name="none">What holds while there is no file.</param>
/// <param name="read">Makes of it what is needed, or throws a <see cref="JsonException"/> with the reason why players can't have it.</param>
sealed class OwnersFile<TJson, T>(Settings settings, string name, ILogger log, T none, Func<TJson, T> read) where TJson : JsonNode where T : class
{
    const int MostBytes = 64 << 10;

    readonly string file = Path.Combine(settings.Data, name);
    readonly Lock gate = new();
    DateTime? readAt;

    /// <summary>What it holds; none while it can't be used.</summary>
    public T? Content
    {
        get
        {
            lock (gate)
            {
                // A file that isn't there was changed in 1601.
                if (File.GetLastWriteTimeUtc(file) is var changedAt && changedAt != readAt)
                    (readAt, field) = (changedAt, Read());
                return field;
            }
        }
    }

    T? Read()
    {
        try
        {
            if (!File.Exists(file))
                return none;
            if (new FileInfo(file).Length > MostBytes)
                throw new JsonException($"It is longer than {MostBytes} bytes.");
            var written = JsonNode.Parse(File.ReadAllText(file), documentOptions: new() { AllowDuplicateProperties = false, CommentHandling = JsonCommentHandling.Skip });
            var content = read(written as TJson ?? throw new JsonException("It doesn't have the form that server/README.md shows."));
            log.LogInformation("Players now get {File}", file);
            return content;
        }
        // A text with half a letter, such as \ud83d, only fails when it is read.
        catch (Exception error) when (error is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            log.LogWarning("{File} can't be used, so players get nothing of it: {Reason}", file, error.Message);
            return null;
        }
    }
}
