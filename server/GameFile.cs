using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>The game's own files, as built into the server.</summary>
static class GameFile
{
    public static JsonObject Read(string name)
    {
        using var file = typeof(GameFile).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"'{name}' must be among the EmbeddedResources of Skirmora.Server.csproj.");
        return JsonNode.Parse(file, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip })!.AsObject();
    }
}
