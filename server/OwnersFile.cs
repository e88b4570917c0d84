using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>A file that the server's owner writes into the data folder. It is read again whenever it changes.</summary>
/// <typeparam name="TJson">The type of the file's root: a list or an object.</typeparam>
/// <typeparam name="T">The type that its contents are converted to.</typeparam>
/// <param name="name">The file's name.</param>
/// <param name="none">The result if the file doesn't exist.</param>
/// <param name="read">Converts the contents, or throws a <see cref="JsonException"/> with the reason why it can't be used.</param>
sealed class OwnersFile<TJson, T>(Settings settings, string name, ILogger log, T none, Func<TJson, T> read) where TJson : JsonNode where T : class
{
    const int MostBytes = 64 << 10;

    readonly string file = Path.Combine(settings.Data, name);
    readonly Lock gate = new();
    DateTime? readAt;

    /// <summary>
    /// Whether the file couldn't be opened at the last look: some editors on Windows lock it for a moment, or the server may not read it. Then the next look
    /// tries again, because the file's date doesn't show when that is over.
    /// </summary>
    bool isHeld;

    /// <summary>The file's converted contents; null while the file can't be used.</summary>
    public T? Content
    {
        get
        {
            lock (gate)
            {
                // For a missing file, this is a date in 1601, so deleting the file counts as a change, too.
                if (File.GetLastWriteTimeUtc(file) is var changedAt && (changedAt != readAt || isHeld))
                    (readAt, field) = (changedAt, Read());
                return field;
            }
        }
    }

    T? Read()
    {
        var wasHeld = isHeld;
        isHeld = false;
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
        // An unpaired surrogate, such as \ud83d, is only noticed when the text is read, and throws an InvalidOperationException.
        catch (Exception error) when (error is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            isHeld = error is IOException or UnauthorizedAccessException;
            if (isHeld && wasHeld)
                return null;
            // .NET counts lines from 0, and its advice is for programmers.
            var reason = error is JsonException { LineNumber: { } line }
                ? $"a comma, a bracket or a quotation mark is missing or too many in line {line + 1}, or just above."
                : error.Message;
            log.LogWarning("{File} can't be used, so players get nothing of it: {Reason}", file, reason);
            return null;
        }
    }
}
