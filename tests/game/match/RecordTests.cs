namespace Skirmora.Tests;

public sealed class RecordTests : GameTest
{
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    static readonly GroupPackage Group = new()
    {
        Timestamp = 1.5,
        RequestType = NetworkSwarmGroup.RequestType.Update,
        TargetPoint = new Vector2(10, -20),
        PotionId = 3,
        PotionNumber = 4,
        PowerUp1 = 1,
        PowerUpNumber = 6,
        StarTime = 10,
        SwarmPackages = [new SwarmPackage { SwarmID = 2001, BoidCount = 25, SwarmAtTarget = true, SubSwarmState = 1, ShieldCount = 2 }],
    };

    static readonly byte[] GroupBytes =
        Bytes("00 00 00 00 00 00 f8 3f 05 00 00 20 41 00 00 a0 c1 03 00 00 00 04 00 00 00 06 00 00 00 01 00 0a 00 01 d1 07 00 00 19 00 01 01 02");

    static readonly UnitValues Unit = new()
    {
        OwnerID = 2,
        BoidCount = 25,
        SwarmState = 4,
        SpawnPosition = new Vector2(10, -20),
        SwarmDirection = new Vector2(0, 1),
        PlayerType = UnitValues.Bot,
        HeroID = 104,
        IsActive = 1,
        AiDifficulty = 3,
        AiHeroUpgradeLevel = 5,
        AiArmyUpgradeLevel = 6,
        SoldierUpgrade = 7,
        ShieldCount = 8,
        HeroSkillId = 258,
        SkillIds = [9, -1],
    };

    static readonly byte[] UnitBytes = Bytes(
        "02 00 00 00 00 00 00 00 19 00 00 04 00 00 20 41 00 00 a0 c1 00 00 00 00 00 00 80 3f"
        + "02 68 00 01 03 05 06 07 08 02 01 09 00 00 00 ff ff ff ff");

    [Fact]
    public void RecordsHaveTheirExactBytes()
    {
        Assert.Equal(GroupBytes, Group.LendBytes());
        Assert.Equal(UnitBytes, Unit.WriteBytes());
    }

    [Fact]
    public void WhatIsReadWritesTheSameBytes()
    {
        Assert.Equal(GroupBytes, GroupPackage.LendFrom([.. GroupBytes, 0, 0])!.Value.LendBytes());
        Assert.Equal(UnitBytes, UnitValues.ReadBytes([.. UnitBytes, 0, 0])!.Value.WriteBytes());
    }

    [Fact]
    public void ARecordCutShortIsRefusedWhole()
    {
        for (var length = 0; length < GroupBytes.Length; length++)
            Assert.Null(GroupPackage.LendFrom(GroupBytes[..length]));
        for (var length = 0; length < 39; length++)
            Assert.Null(UnitValues.ReadBytes(UnitBytes[..length]));
        Assert.Equal([9, 0], UnitValues.ReadBytes(UnitBytes[..45])!.Value.SkillIds);
    }

    [Theory]
    [InlineData(0, 47)]
    [InlineData(2, 47)]
    [InlineData(3, 51)]
    public void UnitsArePaddedAndReadWithTwoSkills(int skills, int size)
    {
        var bytes = (Unit with { SkillIds = [.. Enumerable.Range(1, skills)] }).WriteBytes();
        Assert.Equal(size, bytes.Length);
        Assert.Equal(skills == 0 ? [0, 0] : [1, 2], UnitValues.ReadBytes(bytes)!.Value.SkillIds);
    }

    [Theory]
    [InlineData(0, 34)]
    [InlineData(4, 70)]
    public void AGroupGrowsWithItsSwarms(int swarms, int size) =>
        Assert.Equal(size, (Group with { SwarmPackages = [.. new SwarmPackage[swarms]] }).LendBytes().Length);

    /// <summary>Several games may run in one process, as in tests with several players.</summary>
    [Fact]
    public void GroupsAreWrittenAndReadOnSeveralThreadsAtOnce() =>
        Parallel.For(0, 20_000, _ => Assert.Equal(GroupBytes, GroupPackage.LendFrom(GroupBytes)!.Value.LendBytes()));

    [Fact]
    public void NumbersThatAreNoneAreRefused()
    {
        Assert.Null(GroupPackage.LendFrom((Group with { Timestamp = double.PositiveInfinity }).LendBytes()));
        Assert.Null(GroupPackage.LendFrom((Group with { TargetPoint = new Vector2(0, float.NaN) }).LendBytes()));
        Assert.Null(UnitValues.ReadBytes((Unit with { SpawnPosition = new Vector2(float.NaN, 0) }).WriteBytes()));
    }

    [Fact]
    public void AnyByteButZeroIsTrue()
    {
        var bytes = GroupBytes.ToArray();
        bytes[^3] = 2;
        Assert.True(GroupPackage.LendFrom(bytes)!.Value.SwarmPackages[0].SwarmAtTarget);
    }

    [Fact]
    public void UnitsTellWhatTheyAre() =>
        Assert.Equal(
            "swarmID: 0 Position: (10, -20) Direction: (0, 1) SwarmState: 4 Boids: 25 HeroID: 104 IsActive: 1", Unit.ToString());
}
