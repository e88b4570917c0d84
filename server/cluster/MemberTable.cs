using Orleans.Serialization;

namespace Skirmora.Server;

/// <summary>
/// Keeps the list of the cluster's servers, which Orleans needs, in their shared database. Their clocks may be hours apart, but Orleans compares the
/// dates in it.
/// </summary>
/// <param name="own">This server's place in the cluster; null if it only reads the list.</param>
sealed class MemberTable(Database database, Clerk clerk, Serializer<MembershipTableData> serializer, ILocalSiloDetails? own = null) : IMembershipTable
{
    // The whole table has one version, so its entries need no ETags of their own.
    const string NoTag = "";

    /// <summary>When this server first read each date in the list, by its own clock.</summary>
    Dictionary<DateTime, DateTime> readAt = [];

    byte[] Stored => (byte[])database.Ask("SELECT members FROM cluster")!;

    MembershipTableData Read(byte[] stored) => serializer.Deserialize(stored)!;

    public async Task InitializeMembershipTable(bool tryInitTableVersion)
    {
        await clerk.Ask(() =>
        {
            database.Create("CREATE TABLE IF NOT EXISTS cluster (id INTEGER PRIMARY KEY, members BLOB NOT NULL)");
            var empty = new MembershipTableData(new TableVersion(0, "0"));
            return database.Ask(
                "INSERT INTO cluster (id, members) VALUES (1, @members) ON CONFLICT DO NOTHING", ("@members", serializer.SerializeToArray(empty)));
        });
        // Orleans numbers a server's starts by its clock. If that was put back, an earlier start would seem to be the later one, and end this one.
        while (!await Change(table => new MembershipTableData([.. table.Members.Where(member => !IsLater(member.Item1.SiloAddress))], table.Version)))
        {
        }
    }

    bool IsLater(SiloAddress start) => own?.SiloAddress is { } address && start.Endpoint.Equals(address.Endpoint) && start.Generation > address.Generation;

    /// <summary>Instead of each date, says when it was first read here. So a server counts as alive as long as it gives new signs of life.</summary>
    public Task<MembershipTableData> ReadAll() => clerk.Ask(() =>
    {
        var table = Read(Stored);
        var now = DateTime.UtcNow;
        readAt = table.Members.SelectMany(member => (DateTime[])[member.Item1.StartTime, member.Item1.IAmAliveTime]).Distinct()
            .ToDictionary(date => date, date => readAt.GetValueOrDefault(date, now));
        foreach (var (member, _) in table.Members)
            (member.StartTime, member.IAmAliveTime) = (readAt[member.StartTime], readAt[member.IAmAliveTime]);
        return table;
    });

    public async Task<MembershipTableData> ReadRow(SiloAddress key)
    {
        var all = await ReadAll();
        return new MembershipTableData(all.Members.Where(member => member.Item1.SiloAddress.Equals(key)).ToList(), all.Version);
    }

    public Task<bool> InsertRow(MembershipEntry entry, TableVersion tableVersion) => Put(entry, tableVersion, isNew: true);

    public Task<bool> UpdateRow(MembershipEntry entry, string etag, TableVersion tableVersion) => Put(entry, tableVersion, isNew: false);

    Task<bool> Put(MembershipEntry entry, TableVersion version, bool isNew) => Change(table =>
    {
        var others = table.Members.Where(member => !member.Item1.SiloAddress.Equals(entry.SiloAddress)).ToList();
        return table.Version.VersionEtag == version.VersionEtag && isNew == (others.Count == table.Members.Count)
            ? new MembershipTableData([.. others, Tuple.Create(entry, NoTag)], new TableVersion(version.Version, $"{version.Version}"))
            : null;
    });

    public async Task UpdateIAmAlive(MembershipEntry entry)
    {
        while (!await Change(table =>
        {
            foreach (var (member, _) in table.Members.Where(member => member.Item1.SiloAddress.Equals(entry.SiloAddress)))
                member.IAmAliveTime = entry.IAmAliveTime;
            return table;
        }))
        {
        }
    }

    public Task CleanupDefunctSiloEntries(DateTimeOffset beforeDate) => Change(table => new MembershipTableData(
        table.Members.Where(member => member.Item1.Status != SiloStatus.Dead || member.Item1.IAmAliveTime > beforeDate).ToList(),
        table.Version));

    public Task DeleteMembershipTableEntries(string clusterId) => Change(table => new MembershipTableData(table.Version));

    /// <summary>Replaces the whole table. Fails if the change returns null, or if another server has changed the table in the meantime.</summary>
    Task<bool> Change(Func<MembershipTableData, MembershipTableData?> change) => clerk.Ask(() =>
    {
        var old = Stored;
        return change(Read(old)) is { } next
            && database.Ask(
                "UPDATE cluster SET members = @next WHERE members = @old RETURNING id",
                ("@next", serializer.SerializeToArray(next)), ("@old", old)) != null;
    });
}
