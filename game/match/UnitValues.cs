namespace Skirmora;

/// <summary>The values from which every peer builds an army, or one of its swarms.</summary>
public struct UnitValues()
{
    const int HeadSize = 39;

    /// <summary>The size in bytes of the shortest valid record, which has two skills.</summary>
    const int MinSize = HeadSize + 2 * sizeof(int);

    /// <summary>The most skills that are read, whatever the tuning numbers allow.</summary>
    const int MostSkills = 20;

    public const byte Player = 1;
    public const byte Bot = 2;

    /// <summary>The army's id: the player's number in the room, or an id that the master has reserved for a bot.</summary>
    public int OwnerID { get; set; }
    public int SwarmID { get; set; }
    public ushort BoidCount { get; set; }
    public byte Formation { get; set; }
    public byte SwarmState { get; set; }

    /// <summary>Place and direction on the ground.</summary>
    public Vector2 SpawnPosition { get; set; }
    public Vector2 SwarmDirection { get; set; }

    /// <summary><see cref="Player"/> or <see cref="Bot"/>.</summary>
    public byte PlayerType { get; set; }
    public ushort HeroID { get; set; }

    /// <summary>1 for a swarm that starts on the battlefield, 0 for a spare one.</summary>
    public byte IsActive { get; set; }
    public byte AiDifficulty { get; set; }
    public byte AiHeroUpgradeLevel { get; set; }
    public byte AiArmyUpgradeLevel { get; set; }
    public byte SoldierUpgrade { get; set; }
    public byte ShieldCount { get; set; }
    public ushort HeroSkillId { get; set; }
    public int[] SkillIds { get; set; } = [];

    public readonly byte[] WriteBytes()
    {
        var bytes = new byte[Math.Max(MinSize, HeadSize + SkillIds.Length * sizeof(int))];
        using var writer = new BinaryWriter(new MemoryStream(bytes));
        writer.Write(OwnerID);
        writer.Write(SwarmID);
        writer.Write(BoidCount);
        writer.Write(Formation);
        writer.Write(SwarmState);
        writer.Write(SpawnPosition.X);
        writer.Write(SpawnPosition.Y);
        writer.Write(SwarmDirection.X);
        writer.Write(SwarmDirection.Y);
        writer.Write(PlayerType);
        writer.Write(HeroID);
        writer.Write(IsActive);
        writer.Write(AiDifficulty);
        writer.Write(AiHeroUpgradeLevel);
        writer.Write(AiArmyUpgradeLevel);
        writer.Write(SoldierUpgrade);
        writer.Write(ShieldCount);
        writer.Write(HeroSkillId);
        foreach (var id in SkillIds)
            writer.Write(id);
        return bytes;
    }

    /// <summary>
    /// The values that an army or one of its swarms was created with. They are always valid, because nothing is built from invalid ones.
    /// </summary>
    public static UnitValues Of(SharedObject made) => Read(made)!.Value;

    /// <summary>The values that a player wants to give an army or one of its swarms; null if they aren't valid.</summary>
    public static UnitValues? Read(SharedObject made) =>
        made.Values is [var record] && record.TryGet(out byte[] bytes) ? ReadBytes(bytes) : null;

    /// <summary>
    /// Reads values from another peer; null if they are cut short or contain an invalid number. Missing skills are filled up with 0, and surplus ones
    /// ignored.
    /// </summary>
    public static UnitValues? ReadBytes(byte[] bytes)
    {
        if (bytes.Length < HeadSize)
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var values = new UnitValues
        {
            OwnerID = reader.ReadInt32(),
            SwarmID = reader.ReadInt32(),
            BoidCount = Cut.Soldiers(reader.ReadUInt16()),
            Formation = reader.ReadByte(),
            SwarmState = reader.ReadByte(),
            SpawnPosition = new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            SwarmDirection = new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            PlayerType = reader.ReadByte(),
            HeroID = reader.ReadUInt16(),
            IsActive = reader.ReadByte(),
            AiDifficulty = reader.ReadByte(),
            AiHeroUpgradeLevel = reader.ReadByte(),
            AiArmyUpgradeLevel = reader.ReadByte(),
            SoldierUpgrade = reader.ReadByte(),
            ShieldCount = reader.ReadByte(),
            HeroSkillId = reader.ReadUInt16(),
            SkillIds = new int[Math.Clamp(Balancing.Instance.MaxActiveSkills, 0, MostSkills)],
        };
        for (var i = 0; i < values.SkillIds.Length; i++)
            values.SkillIds[i] = reader.BaseStream.Position + sizeof(int) <= bytes.Length ? reader.ReadInt32() : 0;
        if (!values.SpawnPosition.IsFinite() || !values.SwarmDirection.IsFinite())
            return null;
        values.SpawnPosition = Cut.Place(values.SpawnPosition);
        return values;
    }

    public override readonly string ToString() =>
        $"swarmID: {SwarmID} Position: {SpawnPosition.ToText()} Direction: {SwarmDirection.ToText()} SwarmState: {SwarmState}"
        + $" Boids: {BoidCount} HeroID: {HeroID} IsActive: {IsActive}";
}
