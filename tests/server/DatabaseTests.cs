using System.Data.Common;
using Skirmora.Rooms;

namespace Skirmora.Server.Tests;

/// <summary>Tests of the database with the accounts, and of its file.</summary>
public sealed class DatabaseTests : RequestTest
{
    /// <summary>
    /// The test adds a crew without a ship. The foreign key is deferred, so the database only refuses the crew when the change is committed.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WhatCantBeCompletedLeavesNothingBehindAndTheNextChangeIsKept(bool isOnPostgres)
    {
        await using var coast = new Coast(isOnPostgres);
        using Database database = coast.OpenDatabase(), other = coast.OpenDatabase();
        database.Create("""
            CREATE TABLE ships (id INTEGER PRIMARY KEY);
            CREATE TABLE crews (ship INTEGER NOT NULL REFERENCES ships (id) DEFERRABLE INITIALLY DEFERRED);
            """);
        long Count() => (long)other.Ask("SELECT count(*) FROM crews")!;

        Assert.ThrowsAny<DbException>(() => database.Together(() => database.Ask("INSERT INTO crews VALUES (7)")));
        Assert.ThrowsAny<DbException>(() => database.Ask("INSERT INTO crews VALUES (7) RETURNING ship"));
        Assert.Equal(0, Count());
        database.Together(() => database.Ask("INSERT INTO ships VALUES (7)"));
        database.Ask("INSERT INTO crews VALUES (7)");
        Assert.Equal(1, Count());
    }

    /// <summary>
    /// Two servers repeatedly read the same number and write it back plus one. No increment may be lost, because new ids are assigned in this way.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task ServersThatChangeTheSameDoItOneAfterTheOther(bool isOnPostgres)
    {
        const int Times = 50;
        await using var coast = new Coast(isOnPostgres);
        using Database one = coast.OpenDatabase(), other = coast.OpenDatabase();
        one.Create("CREATE TABLE chests (gold INTEGER NOT NULL)");
        one.Ask("INSERT INTO chests VALUES (0)");
        await Task.WhenAll(((Database[])[one, other]).Select(database => Task.Run(() =>
        {
            for (var time = 0; time < Times; time++)
                database.Together(() => database.Ask("UPDATE chests SET gold = @gold", ("@gold", (long)database.Ask("SELECT gold FROM chests")! + 1)));
        })));
        Assert.Equal(2L * Times, one.Ask("SELECT gold FROM chests"));
    }

    /// <summary>
    /// Requests that arrive while the database thread is busy are handled together afterwards. If one fails, what the others have written must still
    /// be kept.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WhoFailsAmongManyTakesNothingFromTheOthers(bool isOnPostgres)
    {
        await using var coast = new Coast(isOnPostgres);
        using Database database = coast.OpenDatabase(), other = coast.OpenDatabase();
        database.Create("CREATE TABLE ships (id INTEGER PRIMARY KEY)");
        using var clerk = new Clerk(database);
        using var end = new ManualResetEventSlim();
        Task<object?> Build(int ship, bool sinks) => clerk.Ask(() => database.Together(() =>
        {
            database.Ask("INSERT INTO ships VALUES (@id)", ("@id", ship));
            return sinks ? throw new InvalidOperationException("It sinks.") : (object?)null;
        }));

        var busy = clerk.Ask(() => end.Wait(Patience.Limit));
        Task[] ships = [.. Enumerable.Range(0, 6).Select(ship => Build(ship, sinks: ship % 3 == 1))];
        end.Set();
        await busy;
        foreach (var (ship, building) in ships.Index())
        {
            if (ship % 3 == 1)
                await Assert.ThrowsAsync<InvalidOperationException>(() => building);
            else
                await building;
        }
        Assert.Equal([0L, 2, 3, 5], other.List(row => row.GetInt64(0), "SELECT id FROM ships ORDER BY id"));
    }

    /// <summary>
    /// Forty accounts at one address keep the database busy. Anna, who is somewhere else, and Bo, who is at the same address, are next all the same.
    /// </summary>
    [Fact]
    public async Task WhoeverKeepsTheAccountsBusyWaits()
    {
        using var database = Coast.OpenDatabase();
        using var clerk = new Clerk(database);
        using var end = new ManualResetEventSlim();
        List<string> served = [];
        Task Demand(string who, string home) => clerk.Ask(() => Note(who), home, who);
        bool Note(string who)
        {
            served.Add(who);
            return true;
        }
        Task[] DemandAll() => [.. Enumerable.Range(0, 40).Select(i => Demand($"Loki {i}", "school"))];

        await Task.WhenAll(DemandAll());
        served.Clear();
        var busy = clerk.Ask(() => end.Wait(Patience.Limit));
        Task[] all = [busy, .. DemandAll(), Demand("Anna", "elsewhere"), Demand("Bo", "school")];
        end.Set();
        await Task.WhenAll(all);
        Assert.InRange(served.IndexOf("Anna"), 0, 2);
        Assert.InRange(served.IndexOf("Bo"), 0, 2);
    }

    [Fact]
    public async Task WhileAnotherServerHoldsTheFileSavesWaitAndTheBattleGoesOn()
    {
        await Serve();
        var players = Enumerable.Range(0, 20).Select(number => $"ANNA{number}").ToArray();
        foreach (var player in players)
            await Register(player);
        var (bo, cleo) = (Coast.Join("Bo", Home), Coast.Join("Cleo", Home));
        var army = bo.Room.Objects.Make("Army", default)!;
        Coast.Until(() => cleo.Room.Objects.All.Count == 1);
        using var other = Coast.OpenDatabase();
        Task<int[]> Save() => Task.WhenAll(players.Select(async player => (await Ask(player, "PUT /save", ("names", "A-1"), ("record", "{}"))).Code));

        foreach (var (isPatient, code) in ((bool, int)[])[(true, 200), (false, 503), (true, 200)])
        {
            using ManualResetEventSlim begin = new(), end = new();
            var hold = Task.Run(() => other.Together(() =>
            {
                begin.Set();
                return end.Wait(Patience.Limit);
            }), TestContext.Current.CancellationToken);
            Coast.Until(() => begin.IsSet);
            var saves = Save();
            var heard = cleo.Story.Count;
            for (var order = 0; order < 10; order++)
            {
                army.Call("Say", To.Others, $"{order}");
                Coast.Until(() => cleo.Story.Count == heard + order + 1);
            }
            Assert.False(saves.IsCompleted);
            if (isPatient)
                end.Set();
            Assert.All(await saves, each => Assert.Equal(code, each));
            end.Set();
            await hold;
        }
    }

    /// <summary>Clients ignore a gift whose number they have already received, so the server must never use a number twice.</summary>
    [Fact]
    public void NoNumberComesAgainWhereTheDataFolderWasEmptiedOrRestored()
    {
        List<string> numbers = [];
        var file = Path.Combine(Coast.Folder, "skirmora.db");
        void Owe()
        {
            using (var database = Coast.OpenDatabase())
            {
                var transactions = new Transactions(database);
                for (var time = 0; time < 3; time++)
                    transactions.Owe(1000, Transactions.Gift, "gold", 5);
                numbers.AddRange(transactions.Of(1000).Select(one => (string)one!["transactionId"]!).TakeLast(3));
            }
            Microsoft.Data.Sqlite.SqliteConnection.ClearAllPools();
            // New numbers are based on the clock, so let some time pass, as it would while somebody restores the folder.
            Thread.Sleep(200);
        }

        Owe();
        File.Copy(file, file + ".copy");
        Owe();
        File.Move(file + ".copy", file, overwrite: true);
        Owe();
        File.Delete(file);
        Owe();
        Assert.Equal(12, numbers.Distinct().Count());
        Assert.Equal(numbers.Order(), numbers);
        // A hostile server could give away 200 numbers, and whoever wins a prize knows its number.
        Assert.True(long.Parse(numbers[2]) - long.Parse(numbers[0]) > 1000);
    }

    /// <summary>The first page says what kind of file it is, and the second one holds the accounts.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ADamagedFileIsNamedWithTheWayBack(int page)
    {
        var file = Path.Combine(Coast.Folder, "skirmora.db");
        using (var database = Coast.OpenDatabase())
            database.Create("CREATE TABLE ships (id INTEGER PRIMARY KEY)");
        Microsoft.Data.Sqlite.SqliteConnection.ClearAllPools();
        using (var disk = File.OpenWrite(file))
        {
            disk.Position = page * 4096;
            disk.Write([.. Enumerable.Repeat((byte)7, 4096)]);
        }
        var trouble = Assert.ThrowsAny<DbException>(() =>
        {
            using var database = Coast.OpenDatabase();
            database.Together(() => database.Ask("SELECT count(*) FROM ships"));
        });
        Assert.StartsWith(file, trouble.Message);
        Assert.Contains("Back it up", trouble.Message);
    }

    [Fact]
    public void NothingIsGivenWhereNoServerWas()
    {
        Assert.False(Gift.Book(["ANNA", "5", "gold", "--data", Path.Combine(Coast.Folder, "typo")], out _));
        Assert.False(Directory.Exists(Path.Combine(Coast.Folder, "typo")));
        Assert.False(Gift.Book(["ANNA"], out _));
    }

    [Fact]
    public async Task OnlyItsOwnerReadsTheDatabase()
    {
        await Serve();
        await Register("ANNA");
        if (OperatingSystem.IsWindows())
            return;
        foreach (var file in Directory.GetFiles(Coast.Folder))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }
}
