namespace Skirmora;

/// <summary>The state of one swarm inside a <see cref="GroupPackage"/>.</summary>
public record struct SwarmPackage
{
    public const int Size = 9;

    public int SwarmID { get; set; }
    public ushort BoidCount { get; set; }
    public bool SwarmAtTarget { get; set; }
    public byte SubSwarmState { get; set; }
    public byte ShieldCount { get; set; }

    public readonly void WriteBytes(BinaryWriter writer)
    {
        writer.Write(SwarmID);
        writer.Write(BoidCount);
        writer.Write(SwarmAtTarget);
        writer.Write(SubSwarmState);
        writer.Write(ShieldCount);
    }

    public static SwarmPackage ReadBytes(BinaryReader reader) => new()
    {
        SwarmID = reader.ReadInt32(),
        BoidCount = Cut.Soldiers(reader.ReadUInt16()),
        SwarmAtTarget = reader.ReadBoolean(),
        SubSwarmState = reader.ReadByte(),
        ShieldCount = reader.ReadByte(),
    };
}
