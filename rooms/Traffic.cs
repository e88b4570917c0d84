namespace Skirmora.Rooms;

/// <summary>What went over a client's connections, for developers.</summary>
/// <param name="Memory">Bytes that this machine has taken for messages, not for what follows from them.</param>
public record struct Traffic(int MessagesOut, long BytesOut, int MessagesIn, long BytesIn, long Memory);
