namespace Skirmora;

/// <summary>The state of an army as the master sees it, sent after each change.</summary>
public struct GroupPackage
{
    const int HeadSize = 34;

    // All packages share these buffers, because they are sent and received all the time. A package is only valid until the next one.
    static readonly MemoryStream Stream = new();
    static readonly BinaryWriter Writer = new(Stream);
    static readonly BinaryReader Reader = new(Stream);
    static readonly byte[]?[] Written = new byte[byte.MaxValue + 1][];
    static readonly List<SwarmPackage> SwarmsRead = [];

    /// <summary>The shared time, in seconds, at which the master wrote the package.</summary>
    public double Timestamp { get; set; }
    public NetworkSwarmGroup.RequestType RequestType { get; set; }

    /// <summary>Where the army is going, on the ground.</summary>
    public Vector2 TargetPoint { get; set; }

    /// <summary>The potion that the army has drunk; 0 for none.</summary>
    public int PotionId { get; set; }

    /// <summary>The serial number of the last potion that the master knew of.</summary>
    public int PotionNumber { get; set; }

    /// <summary>The power-ups that the army holds; 0 for none.</summary>
    public byte PowerUp1 { get; set; }
    public byte PowerUp2 { get; set; }

    /// <inheritdoc cref="PowerUpManager.Number"/>
    public int PowerUpNumber { get; set; }

    /// <summary>Seconds left of the power star, and of the magnet, which attracts free soldiers from afar.</summary>
    public byte StarTime { get; set; }
    public byte MagnetTime { get; set; }

    /// <summary>The army's active swarms, in order.</summary>
    public required List<SwarmPackage> SwarmPackages { get; set; }

    /// <summary>The bytes to send. The next package with the same number of swarms overwrites them.</summary>
    public readonly byte[] LendBytes()
    {
        Stream.SetLength(0);
        Writer.Write(Timestamp);
        Writer.Write((byte)RequestType);
        Writer.Write(TargetPoint.X);
        Writer.Write(TargetPoint.Y);
        Writer.Write(PotionId);
        Writer.Write(PotionNumber);
        Writer.Write(PowerUpNumber);
        foreach (var value in (ReadOnlySpan<byte>)[PowerUp1, PowerUp2, StarTime, MagnetTime])
            Writer.Write(value);
        Writer.Write(checked((byte)SwarmPackages.Count));
        foreach (var swarm in SwarmPackages)
            swarm.WriteBytes(Writer);
        var bytes = Written[SwarmPackages.Count] ??= new byte[Stream.Length];
        Stream.Position = 0;
        Stream.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>
    /// Reads a package from another peer; null if it is cut short or contains an invalid number. The next package overwrites its swarms.
    /// </summary>
    public static GroupPackage? LendFrom(byte[] bytes)
    {
        if (bytes.Length < HeadSize || bytes.Length < HeadSize + bytes[HeadSize - 1] * SwarmPackage.Size)
            return null;
        Stream.SetLength(0);
        Stream.Write(bytes);
        Stream.Position = 0;
        var package = new GroupPackage
        {
            Timestamp = Reader.ReadDouble(),
            RequestType = (NetworkSwarmGroup.RequestType)Reader.ReadByte(),
            TargetPoint = new Vector2(Reader.ReadSingle(), Reader.ReadSingle()),
            PotionId = Reader.ReadInt32(),
            PotionNumber = Reader.ReadInt32(),
            PowerUpNumber = Reader.ReadInt32(),
            PowerUp1 = Reader.ReadByte(),
            PowerUp2 = Reader.ReadByte(),
            StarTime = Reader.ReadByte(),
            MagnetTime = Reader.ReadByte(),
            SwarmPackages = SwarmsRead,
        };
        SwarmsRead.Clear();
        for (int count = Reader.ReadByte(); count > 0; count--)
            package.SwarmPackages.Add(SwarmPackage.ReadBytes(Reader));
        if (!double.IsFinite(package.Timestamp) || !package.TargetPoint.IsFinite())
            return null;
        package.TargetPoint = Cut.Place(package.TargetPoint);
        return package;
    }
}
