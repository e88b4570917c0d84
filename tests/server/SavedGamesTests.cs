namespace Skirmora.Server.Tests;

public class SavedGamesTests : RequestTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task AServerKilledAtAnyMomentOfASaveKeepsTheOldRecordOrTheNewOne(bool isAlone)
    {
        var random = new Random(3);
        var saved = 0;
        for (var round = 0; round < 4; round++)
        {
            var server = await Coast.ServeApart(isAlone);
            Reach(server.Address);
            await Register("ANNA");
            if (round > 0)
            {
                var record = $"{(await Ask("ANNA", "GET /save")).Data!["record"]}";
                Assert.True(record == RecordOf(saved) || record == RecordOf(saved + 1), $"After save {saved}: {record.Length} letters, {record[..Math.Min(9, record.Length)]}");
            }
            saved = await SaveUntilKilled(server, saved, TimeSpan.FromMilliseconds(random.Next(100)));
        }
    }

    /// <summary>Saves again and again, and returns the number of the last save that the server confirmed.</summary>
    async Task<int> SaveUntilKilled(ServerProcess server, int saved, TimeSpan time)
    {
        await Save(++saved);
        var killing = Task.Run(async () =>
        {
            await Task.Delay(time);
            server.Kill();
        });
        try
        {
            // Stays below the limit of 60 requests at once, even if a busy machine delays the kill.
            for (var last = saved + 50; saved < last; saved++)
                await Save(saved + 1);
        }
        catch (Exception cut) when (cut is HttpRequestException or IOException)
        {
            // The server is gone.
        }
        await killing;
        return saved;
    }

    async Task Save(int number) => Assert.Equal(200, (await Ask("ANNA", "PUT /save", ("names", "A-1"), ("record", RecordOf(number)))).Code);

    /// <summary>A record so long that it is written in many pieces, each of which contains the number.</summary>
    static string RecordOf(int number) => string.Concat(Enumerable.Repeat($"{number:D8}.", 20_000));
}
