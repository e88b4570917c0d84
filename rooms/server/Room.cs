namespace Skirmora.Rooms;

/// <summary>
/// One room as the server keeps it: messages in, messages out. All order in a battle is the order in which they come in here.
/// It knows no sockets and no clock but the one it is given.
/// </summary>
sealed partial class Room(string name, RoomOptions options, Func<double> clock)
{
    readonly MessageWriter writer = new();
    readonly List<Member> members = [];
    readonly Dictionary<string, Value> properties = new(options.Properties);
    readonly RoomMemory memory = new();
    // Calls to the master that came while its role was on the way to somebody else.
    readonly List<byte[]> forNextMaster = [];

    // Users who were master and of whom the others complained. They don't get the role again.
    readonly HashSet<string> unjustMasters = [];

    // Users who have given the role away. Two could else pass it to each other for ever, faster than anybody can complain.
    readonly HashSet<string> formerMasters = [];

    readonly double openedAt = clock();
    Member? master;
    double masterSince;
    Member? heir;
    double heirSince;
    string map = "";
    int lastActor;
    int maxPlayers = options.MaxPlayers;
    bool isOpen = options.IsOpen;
    RoomListing? listing;

    public string Name { get; } = name;
    public bool IsEmpty => members.Count == 0;

    /// <summary>The user who is master.</summary>
    public string MasterId => master?.Session.UserId ?? "";

    /// <summary>Whether the lobby shows the room.</summary>
    public bool IsVisible { get; private set; } = options.IsVisible;

    /// <summary>What the lobby shows. The same object until something of it changes.</summary>
    public RoomListing Listing => listing ??= Describe();

    /// <summary>Everybody in the lobby hears of each change. So who wants to show too much shows nothing.</summary>
    RoomListing Describe()
    {
        RoomListing Show(IEnumerable<string> keys) =>
            new(Name, members.Count, maxPlayers, isOpen, keys.Where(properties.ContainsKey).Distinct().ToDictionary(key => key, key => properties[key]));
        return Show(options.ShownProperties) is { Bytes: <= Limits.ListingBytes } whole ? whole : Show([]);
    }

    public EnterFailure? Refuses() =>
        !isOpen || lastActor == ObjectIds.MaxActor ? EnterFailure.RoomClosed
        : members.Count >= maxPlayers ? EnterFailure.RoomFull
        : null;

    public void Enter(Session session, EnterRequest request)
    {
        var member = new Member(this, session, ++lastActor, request.Nick, new(request.PlayerProperties)) { EnteredAt = clock() };
        session.Member = member;
        writer.Start(ServerMessage.PlayerEntered);
        member.Write(writer);
        Tell(writer.Finish());

        members.Add(member);
        if (master == null)
            (master, masterSince) = (member, clock());
        listing = null;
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
        listing = null;
        memory.ForgetPlayer(member.Actor);
        if (member == heir)
            heir = member == master ? null : master;
        // The new master first: it cleans up after the one who left.
        if (member == master && members.Count > 0)
            Promote(heir ?? FindLeader() ?? members.Find(IsHeard) ?? members[0]);
        Tell(writer.Start(ServerMessage.PlayerLeft).Number(member.Actor).Finish());
    }

    Member? Find(int actor) => members.Find(member => member.Actor == actor);

    bool IsHeard(Member member) => clock() - member.Session.LastHeard < Timing.MasterSilence;

    bool IsTrusted(Member member) => !unjustMasters.Contains(member.Session.UserId);

    /// <summary>A player who has just come, or hears again, doesn't know yet how things are, and would start over what all others are in the middle of.</summary>
    bool CanLead(Member member) => IsTrusted(member) && IsHeard(member) && IsInformed(member.HearsSince) && HasBeenTold(member);

    /// <summary>
    /// Only the master tells newcomers how things are. Who came as it fell silent has heard nothing, and waits for it or for the next one: the master's
    /// place is kept for a while. Who came as the room was opened has missed nothing.
    /// </summary>
    bool HasBeenTold(Member member) =>
        member.HasBeenTold || member.EnteredAt < openedAt + Timing.MasterSilence
        || master!.Session.LastHeard > Math.Max(member.EnteredAt, masterSince) + Timing.CatchUp;

    bool IsInformed(double since) => clock() > since + Timing.CatchUp + Timing.Inquiry;

    /// <summary>Who has heard the others for longest knows best how things are.</summary>
    Member? FindLeader() => members.Where(CanLead).MinBy(member => member.HearsSince);

    /// <summary>Looks after the master's role; called a few times a second.</summary>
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
        // Whose heir has left on the way is master as before: for the others nothing begins anew.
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
                member.Send(message);
        }
    }
}
