namespace Skirmora.Rooms;

/// <summary>
/// A room on the server, which passes on its players' messages. All players receive them in the order in which they arrive here. This class doesn't
/// use sockets or the system's clock, so tests can run it.
/// </summary>
sealed partial class Room(string name, RoomOptions options, Home home, Func<double> clock)
{
    readonly MessageWriter writer = new();
    readonly List<Member> members = [];
    readonly Dictionary<string, Value> properties = new(options.Properties) { [RoomOptions.StartKey] = 0 };
    readonly RoomMemory memory = new();
    // Calls to the master that arrived while its role was being handed over.
    readonly List<byte[]> forNextMaster = [];

    // Users whom the others complained about when they were master. They don't get the role again.
    readonly HashSet<string> unjustMasters = [];

    // Users who have handed over the role. Without this, two could pass it back and forth for ever, faster than anybody can complain.
    readonly HashSet<string> formerMasters = [];

    // What players had used when they left, by home. Whoever takes their place from there continues with it. Otherwise, one person could send one account
    // after the other into the room, until the others are sent more than they can receive.
    readonly Usages<Home, Usage> left = new(_ => new());

    readonly double openedAt = clock();
    Member? master;
    double masterSince;
    Member? heir;
    double heirSince;
    string map = "";
    int lastActor;
    int maxPlayers = options.MaxPlayers;
    bool isOpen = options.IsOpen;

    public string Name { get; } = name;

    /// <summary>Where the player who opened the room plays.</summary>
    public Home Home { get; } = home;

    public int Players => members.Count;

    /// <summary>The user id of the master.</summary>
    public string MasterId => master?.Session.UserId ?? "";

    /// <summary>Whether the lobby shows the room.</summary>
    public bool IsVisible { get; private set; } = options.IsVisible;

    /// <summary>
    /// What the lobby shows. It stays the same object until something in it changes. The new one is made in the turn of the player who changes it.
    /// Otherwise, the next player who looks for a room would have to make all of them, and the battles would wait.
    /// </summary>
    public RoomListing Listing { get; private set; } = null!;

    /// <summary>
    /// Each address here has an equal part of what the room keeps for all, and its players share that. If everything counted for the slowest player, a school
    /// that returns after a silence would lose some.
    /// </summary>
    public void ShareMemory()
    {
        // Nobody is sent their own messages, so what the slowest hasn't confirmed is only the others' part.
        var unconfirmed = members.Max(member => (long)member.Session.Link.Shared) * members.Count / Math.Max(1, members.Count - 1);
        var homes = members.ToLookup(member => member.Session.Visitor.Home, member => member.Session);
        foreach (var home in homes)
        {
            foreach (var session in home)
                session.Memory += (memory.Work + unconfirmed) / homes.Count / home.Count();
        }
    }

    /// <summary>Everybody in the lobby is sent each change, so a room whose properties are too long is listed without any.</summary>
    RoomListing Describe()
    {
        RoomListing Show(IEnumerable<string> keys) =>
            new(Name, members.Count, maxPlayers, isOpen, keys.Where(properties.ContainsKey).Distinct().ToDictionary(key => key, key => properties[key]));
        return Show(options.ShownProperties) is { Bytes: <= Limits.ListingBytes } whole ? whole : Show([]);
    }

    /// <summary>What somebody at that home may know of the room. If they couldn't enter because others there already have, it is closed to them.</summary>
    public RoomListing ListingFor(Home home) => HasShare(home) ? Listing with { IsOpen = false } : Listing;

    /// <summary>Why nobody from that home can enter now; null if they can.</summary>
    public EnterFailure? Refuses(Home home) =>
        !isOpen || lastActor == ObjectIds.MaxActor ? EnterFailure.RoomClosed
        : members.Count >= maxPlayers || HasShare(home) ? EnterFailure.RoomFull
        : null;

    /// <summary>
    /// Whether all seats but two are taken from that home, and the room was opened from another. Otherwise, one person could take all seats with many
    /// accounts, and keep the others' friends out.
    /// </summary>
    bool HasShare(Home home) =>
        !home.IsOwn && home.Address != Home.Address && members.Count(member => member.Session.Visitor.Home == home) >= Math.Max(1, maxPlayers - 2);

    public void Enter(Session session, EnterRequest request)
    {
        var member = new Member(this, session, ++lastActor, request.Nick, new(request.PlayerProperties)) { EnteredAt = clock() };
        session.Member = member;
        session.Link.MeetOthers();
        session.Visitor.TakeOver(left.Of(session.Visitor.Home, clock()), clock());
        writer.Start(ServerMessage.PlayerEntered);
        member.Write(writer);
        Tell(writer.Finish());

        members.Add(member);
        if (master == null)
            (master, masterSince) = (member, clock());
        Listing = Describe();
        member.Send(Snapshot(member));
        memory.Tell(member);
    }

    byte[] Snapshot(Member newcomer)
    {
        writer.Start(ServerMessage.Entered).Text(Name).Number(maxPlayers).Bool(isOpen).Bool(IsVisible).Text(map)
            .Properties(properties).Number(newcomer.Actor).Number(master!.Actor).Number(members.Count);
        foreach (var member in members)
            member.Write(writer);
        return writer.Finish();
    }

    public void Leave(Member member)
    {
        members.Remove(member);
        member.Session.Member = null;
        member.Session.Link.LeaveOthers();
        Listing = Describe();
        memory.ForgetPlayer(member.Actor);
        left.Of(member.Session.Visitor.Home, clock()).Add(member.Session.Visitor.Used(clock()), clock());
        if (member == heir)
            heir = member == master ? null : master;
        // The new master is announced first, because it cleans up after the player who left.
        if (member == master && members.Count > 0)
            Promote(heir ?? FindLeader() ?? members.Find(IsHeard) ?? members[0]);
        Tell(writer.Start(ServerMessage.PlayerLeft).Number(member.Actor).Finish());
    }

    Member? Find(int actor) => members.Find(member => member.Actor == actor);

    bool IsHeard(Member member) => clock() - member.Session.LastHeard < Timing.MasterSilence;

    bool IsTrusted(Member member) => !unjustMasters.Contains(member.Session.UserId);

    /// <summary>
    /// Whether the player can become master. Somebody who has just joined, or was interrupted, hasn't received the state of the match yet, and
    /// would restart what is already under way.
    /// </summary>
    bool CanLead(Member member) => IsTrusted(member) && IsHeard(member) && IsInformed(member.HearsSince) && HasBeenTold(member);

    /// <summary>
    /// Whether the player has received the state of the match, which only the master sends to newcomers. A player who joined just as the master fell
    /// silent has to wait for that master or the next one. A player who joined when the room was opened hasn't missed anything.
    /// </summary>
    bool HasBeenTold(Member member) =>
        member.HasBeenTold || member.EnteredAt < openedAt + Timing.MasterSilence
        || master!.Session.LastHeard > Math.Max(member.EnteredAt, masterSince) + Timing.CatchUp;

    bool IsInformed(double since) => clock() > since + Timing.CatchUp + Timing.Inquiry;

    /// <summary>The player who has been receiving messages without interruption for the longest time, and so has missed the least.</summary>
    Member? FindLeader() => members.Where(CanLead).MinBy(member => member.HearsSince);

    /// <summary>Makes sure that the room has a working master; called a few times a second.</summary>
    public void Update()
    {
        if (heir != null && clock() - heirSince > Timing.HandOver)
            Promote(heir);
        else if (master != null && !IsHeard(master) && FindLeader() is { } other)
            Promote(other);
    }

    void Promote(Member next)
    {
        var news = writer.Start(ServerMessage.MasterChanged).Number(next.Actor).Finish();
        // If the heir has left in the meantime, the master keeps the role, and the others needn't be notified.
        if (next == master)
            next.Send(news);
        else
        {
            members.ForEach(member => (member.HasBeenTold, member.ComplainedAt) = (HasBeenTold(member), double.NegativeInfinity));
            (master, masterSince) = (next, clock());
            Tell(news);
        }
        heir = null;
        foreach (var call in forNextMaster)
            next.Send(call);
        forNextMaster.Clear();
    }

    void Tell(byte[] message, Member? except = null)
    {
        foreach (var member in members)
        {
            if (member != except)
                member.Send(message, isShared: true);
        }
    }
}
