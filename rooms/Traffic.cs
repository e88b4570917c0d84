namespace Skirmora.Rooms;

/// <summary>What has gone over a client's connections, for developers.</summary>
/// <param name="Memory">Bytes allocated for messages, not counting what the game does with them.</param>
public record struct Traffic(int MessagesOut, long BytesOut, int MessagesIn, long BytesIn, long Memory);
