namespace Skirmora.Server.Tests;

public sealed class BothDatabasesTests
{
    /// <summary>These test both databases themselves, or nothing that depends on one.</summary>
    static readonly Type[] Alone = [typeof(CrowdTests), typeof(DatabaseTests), typeof(OwnersFileTests)];

    /// <summary>A statement can work in the file and fail in PostgreSQL.</summary>
    [Fact]
    public void EveryTestOfRequestsAlsoRunsOnPostgres()
    {
        var tests = typeof(RequestTest).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(RequestTest))).ToList();
        var onlyInFile = tests.Where(type => type.BaseType == typeof(RequestTest) && !tests.Exists(other => other.BaseType == type)).Except(Alone).ToList();
        Assert.True(onlyInFile.Count == 0, $"These need a class that derives from them, such as LeagueOnPostgresTests: {string.Join(", ", onlyInFile)}");
    }
}
