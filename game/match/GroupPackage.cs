namespace Skirmora;

/// <summary>The state of an army as the master sees it, sent after each change.</summary>
public struct GroupPackage
{
    const int HeadSize = 34;

    [ThreadStatic]
    static Buffers? buffers;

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
        var shared = buffers ??= new();
        var writer = shared.Writer;
        shared.Stream.SetLength(0);
        writer.Write(Timestamp);
        writer.Write((byte)RequestType);
        writer.Write(TargetPoint.X);
        writer.Write(TargetPoint.Y);
        writer.Write(PotionId);
        writer.Write(PotionNumber);
        writer.Write(PowerUpNumber);
        foreach (var value in (ReadOnlySpan<byte>)[PowerUp1, PowerUp2, StarTime, MagnetTime])
            writer.Write(value);
        writer.Write(checked((byte)SwarmPackages.Count));
        foreach (var swarm in SwarmPackages)
            swarm.WriteBytes(writer);
        var bytes = shared.Written[SwarmPackages.Count] ??= new byte[shared.Stream.Length];
        shared.Stream.Position = 0;
        shared.Stream.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>
    /// Reads a package from another peer; null if it is cut short or contains an invalid number. Its list of swarms is only valid until the next
    /// package is read.
    /// </summary>
    public static GroupPackage? LendFrom(byte[] bytes)
    {
        if (bytes.Length < HeadSize || bytes.Length < HeadSize + bytes[HeadSize - 1] * SwarmPackage.Size)
            return null;
        var shared = buffers ??= new();
        var reader = shared.Reader;
        shared.Stream.SetLength(0);
        shared.Stream.Write(bytes);
        shared.Stream.Position = 0;
        var package = new GroupPackage
        {
            Timestamp = reader.ReadDouble(),
            RequestType = (NetworkSwarmGroup.RequestType)reader.ReadByte(),
            TargetPoint = new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            PotionId = reader.ReadInt32(),
            PotionNumber = reader.ReadInt32(),
            PowerUpNumber = reader.ReadInt32(),
            PowerUp1 = reader.ReadByte(),
            PowerUp2 = reader.ReadByte(),
            StarTime = reader.ReadByte(),
            MagnetTime = reader.ReadByte(),
            SwarmPackages = shared.SwarmsRead,
        };
        shared.SwarmsRead.Clear();
        for (int count = reader.ReadByte(); count > 0; count--)
            package.SwarmPackages.Add(SwarmPackage.ReadBytes(reader));
        if (!double.IsFinite(package.Timestamp) || !package.TargetPoint.IsFinite())
            return null;
        package.TargetPoint = Cut.Place(package.TargetPoint);
        return package;
    }

    /// <summary>
    /// Buffers that all packages of a thread share, because packages are sent and received all the time. A package is only valid until the next one.
    /// </summary>
    sealed class Buffers
    {
        public Buffers() => (Writer, Reader) = (new(Stream), new(Stream));

        public MemoryStream Stream { get; } = new();
        public BinaryWriter Writer { get; }
        public BinaryReader Reader { get; }

        /// <summary>The last bytes written for each number of swarms.</summary>
        public byte[]?[] Written { get; } = new byte[byte.MaxValue + 1][];
        public List<SwarmPackage> SwarmsRead { get; } = [];
    }
}
