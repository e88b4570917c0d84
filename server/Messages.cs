using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>What the server's owner tells all players: the file "messages.json" in the data folder, read again whenever it changes.</summary>
sealed class Messages(Settings settings, ILogger<Messages> log)
{
    const int MostBytes = 64 << 10;

    readonly string file = Path.Combine(settings.Data, "messages.json");
    readonly Lock gate = new();
    DateTime readAt;
    string messages = "[]";

    public JsonArray All
    {
        get
        {
            lock (gate)
            {
                // A file that isn't there was changed in 1601.
                if (File.GetLastWriteTimeUtc(file) is var changedAt && changedAt != readAt)
                    (readAt, messages) = (changedAt, Read());
                return JsonNode.Parse(messages)!.AsArray();
            }
        }
    }

    string Read()
    {
        try
        {
            if (!File.Exists(file))
                return "[]";
            if (new FileInfo(file).Length > MostBytes)
                throw new JsonException($"It is longer than {MostBytes} bytes.");
            return JsonNode.Parse(File.ReadAllText(file)) is JsonArray all ? all.ToJsonString() : throw new JsonException("It is no list.");
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            log.LogWarning("{File} can't be used, so players get no messages: {Reason}", file, error.Message);
            return "[]";
        }
    }
}
