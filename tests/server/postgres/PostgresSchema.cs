using Npgsql;

namespace Skirmora.Server.Tests;

/// <summary>The accounts of one test, in the database that ./test starts for all of them and takes away with its end.</summary>
static class PostgresSchema
{
    static readonly string? Server = Environment.GetEnvironmentVariable("SKIRMORA_TEST_DATABASE");

    /// <summary>Makes an empty one, and says how to reach it.</summary>
    public static string Make()
    {
        Assert.SkipWhen(Server == null, "There is no PostgreSQL for tests: see .ci/setup-tests.");
        var name = $"test_{Guid.NewGuid():N}";
        using var connection = new NpgsqlConnection(Server);
        connection.Open();
        using var making = new NpgsqlCommand($"CREATE SCHEMA {name}", connection);
        making.ExecuteNonQuery();
        return $"{Server};Search Path={name}";
    }
}
