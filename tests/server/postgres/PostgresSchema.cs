using Npgsql;

namespace Skirmora.Server.Tests;

/// <summary>The accounts of one test, in the database that ./test starts for all of them and removes at the end.</summary>
static class PostgresSchema
{
    static readonly string? Server = Environment.GetEnvironmentVariable("SKIRMORA_TEST_DATABASE");

    /// <summary>Creates an empty schema, and returns the connection string for it.</summary>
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
