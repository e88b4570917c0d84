using Microsoft.Extensions.Logging;

namespace Skirmora.Server.Tests;

public sealed class CertificateTests : IAsyncDisposable
{
    readonly Coast coast = new();
    readonly Authority authority = new();
    readonly string file;

    public CertificateTests() => file = Path.Combine(coast.Folder, "server.pem");

    public ValueTask DisposeAsync() => coast.DisposeAsync();

    [Fact]
    public async Task ARenewedCertificateIsForNewConnectionsAndABattleGoesOn()
    {
        Write(authority.Issue(DateTimeOffset.Now, days: 30));
        using var server = await ServerProcess.Start(coast.Folder, isAlone: true, certificate: file);
        List<string> before = [], after = [];
        using HttpMessageInvoker early = new(authority.Dial(before)), late = new(authority.Dial(after));
        var (anna, bo) = (coast.Join("Anna", server.Address, dialler: early), coast.Join("Bo", server.Address, dialler: early));
        Write(authority.Issue(DateTimeOffset.Now, days: 90));
        Patience.Until(() =>
        {
            coast.Join("Cleo", server.Address, "Hall", late).Client.Disconnect();
            return after[^1] != before[0];
        });
        anna.Room.Objects.Make("Army", default);
        coast.Until(() => bo.Room.Objects.All.Count == 1);
        // Neither of the two had to connect again.
        Assert.Equal(2, before.Count);
    }

    /// <summary>The log says once what is wrong, and the server tries again until the file is right.</summary>
    [Theory]
    [InlineData("cut short")]
    [InlineData("with another key")]
    [InlineData("gone")]
    public void ABrokenCertificateIsIgnored(string mistake)
    {
        var (first, second, third) = (authority.Issue(DateTimeOffset.Now, 30), authority.Issue(DateTimeOffset.Now, 60), authority.Issue(DateTimeOffset.Now, 90));
        Write(first);
        using var diary = new Diary();
        using var log = LoggerFactory.Create(log => log.AddProvider(diary));
        var certificate = new Certificate(new() { Certificate = file }, TimeProvider.System, log.CreateLogger<Certificate>());
        const string Key = "-----BEGIN PRIVATE KEY-----";
        if (mistake == "gone")
            File.Delete(file);
        else
            Write(mistake == "cut short" ? second[..^100] : second.Split(Key)[0] + Key + third.Split(Key)[1]);
        certificate.Check();
        certificate.Check();
        Assert.StartsWith(Shown(), first);
        Assert.Contains(file, Assert.Single(diary.Warnings));
        Write(second);
        certificate.Check();
        Assert.StartsWith(Shown(), second);
        Assert.Single(diary.Warnings);

        string Shown() => certificate.Show(null!).Result.ServerCertificateContext!.TargetCertificate.ExportCertificatePem();
    }

    sealed class Calendar : TimeProvider
    {
        public int Day { get; set; }

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(60).AddDays(Day);
    }

    [Fact]
    public void ACertificateThatExpiresIsMentionedOnceADayFromTwoWeeksBefore()
    {
        var calendar = new Calendar();
        Write(authority.Issue(calendar.GetUtcNow(), days: 90));
        using var diary = new Diary();
        using var log = LoggerFactory.Create(log => log.AddProvider(diary));
        var certificate = new Certificate(new() { Certificate = file }, calendar, log.CreateLogger<Certificate>());
        List<int> days = [];
        for (; calendar.Day < 93; calendar.Day++)
        {
            for (var look = 0; look < 3; look++)
                certificate.Check();
            if (diary.Warnings.Count > days.Count)
                days.Add(calendar.Day);
        }
        Assert.Equal(Enumerable.Range(76, 17), days);
        Assert.Contains("expires on 2030-04-01", diary.Warnings.First());
        Assert.Contains("expired on 2030-04-01", diary.Warnings.Last());
        Write(authority.Issue(calendar.GetUtcNow(), days: 90));
        for (; calendar.Day < 100; calendar.Day++)
            certificate.Check();
        Assert.Equal(days.Count, diary.Warnings.Count);
    }

    void Write(string certificate) => File.WriteAllText(file, certificate);
}
