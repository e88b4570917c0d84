namespace Skirmora;

/// <summary>The state of an army as the master sees it, sent after each change.</summary>
public struct GroupPackage()
{
    const int HeadSize = 26;

    /// <summary>The shared time in seconds at which the master wrote it.</summary>
    public double Timestamp { get; set; }
    public NetworkSwarmGroup.RequestType RequestType { get; set; }

    /// <summary>Where the army goes, on the ground.</summary>
    public Vector2 TargetPoint { get; set; }

    /// <summary>The potion that the army has drunk; 0 for none.</summary>
    public int PotionId { get; set; }

    /// <summary>The power-ups that the army holds; 0 for none.</summary>
    public byte PowerUp1 { get; set; }
    public byte PowerUp2 { get; set; }

    /// <summary>Seconds for which the army still shines, and draws free soldiers from afar.</summary>
    public byte StarTime { get; set; }
    public byte MagnetTime { get; set; }

    /// <summary>The army's active swarms in their order.</summary>
    public List<SwarmPackage> SwarmPackages { get; set; } = [];

    public readonly byte[] WriteBytes()
    {
        var bytes = new byte[HeadSize + SwarmPackages.Count * SwarmPackage.Size];
        using var writer = new BinaryWriter(new MemoryStream(bytes));
        writer.Write(Timestamp);
        writer.Write((byte)RequestType);
        writer.Write(TargetPoint.X);
        writer.Write(TargetPoint.Y);
        writer.Write(PotionId);
        foreach (var value in (ReadOnlySpan<byte>)[PowerUp1, PowerUp2, StarTime, MagnetTime])
            writer.Write(value);
        writer.Write(checked((byte)SwarmPackages.Count));
        foreach (var swarm in SwarmPackages)
            swarm.WriteBytes(writer);
        return bytes;
    }

    /// <summary>Reads a package from another peer. None if it is cut short or holds a number that isn't one.</summary>
    public static GroupPackage? ReadBytes(byte[] bytes)
    {
        if (bytes.Length < HeadSize || bytes.Length < HeadSize + bytes[HeadSize - 1] * SwarmPackage.Size)
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var package = new GroupPackage
        {
            Timestamp = reader.ReadDouble(),
            RequestType = (NetworkSwarmGroup.RequestType)reader.ReadByte(),
            TargetPoint = new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            PotionId = reader.ReadInt32(),
            PowerUp1 = reader.ReadByte(),
            PowerUp2 = reader.ReadByte(),
            StarTime = reader.ReadByte(),
            MagnetTime = reader.ReadByte(),
        };
        for (int count = reader.ReadByte(); count > 0; count--)
            package.SwarmPackages.Add(SwarmPackage.ReadBytes(reader));
        if (!double.IsFinite(package.Timestamp) || !package.TargetPoint.IsFinite())
            return null;
        package.TargetPoint = Cut.Place(package.TargetPoint);
        return package;
    }
}
