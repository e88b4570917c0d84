namespace Skirmora.Rooms;

// Handles messages from players in the room.
sealed partial class Room
{
    public void Receive(Member from, ClientMessage kind, MessageReader message)
    {
        switch (kind)
        {
            case ClientMessage.ChangeRoom:
                ChangeRoom(from, message);
                break;
            case ClientMessage.ChangeProperties:
                ChangeProperties(from, message);
                break;
            case ClientMessage.HandOverMaster:
                HandOverMaster(from, message);
                break;
            case ClientMessage.ReleasedMaster:
                message.End();
                if (from == master && heir != null)
                    Promote(heir);
                break;
            case ClientMessage.ReportMaster:
                HearComplaint(from, message);
                break;
            case ClientMessage.LoadMap:
                LoadMap(from, message);
                break;
            case ClientMessage.Make:
                Make(from, message);
                break;
            case ClientMessage.Destroy:
                Destroy(from, message);
                break;
            case ClientMessage.Call:
                Call(from, message);
                break;
            case ClientMessage.Streams:
                Streams(from, message);
                break;
            default:
                throw new OffenceException(DisconnectCause.BrokenMessage, $"An unknown message, {(byte)kind}.");
        }
    }

    // A player who has lost the master's role, but hasn't been notified yet, may already have changed the room, its map and its objects locally. So a
    // player whose change is refused is sent the actual state.
    void ChangeRoom(Member from, MessageReader message)
    {
        var (size, open, visible) = (message.Number(), message.Bool(), message.Bool());
        message.End();
        if (from != master)
        {
            from.Send(RoomChanged());
            return;
        }
        (maxPlayers, isOpen, IsVisible) = (Math.Clamp(size, 1, Limits.Players), open, visible);
        Listing = Describe();
        Tell(RoomChanged());
    }

    byte[] RoomChanged() => writer.Start(ServerMessage.RoomChanged).Number(maxPlayers).Bool(isOpen).Bool(IsVisible).Finish();

    // The sender receives its own change, too: the order shows whose change came last.
    void ChangeProperties(Member from, MessageReader message)
    {
        var ofRoom = message.Bool();
        var changes = message.Properties();
        message.End();
        if (ofRoom && (from != master || !properties.HasSpaceFor(changes)))
        {
            var facts = changes.Select(change => KeyValuePair.Create(change.Key, properties.GetValueOrDefault(change.Key)));
            from.Send(News(from.Actor, 0, [.. facts]));
            return;
        }
        if (ofRoom)
            Change(changes = [.. changes.Select(NoteStart)]);
        else
            from.Properties.Change(changes);
        Tell(News(from.Actor, ofRoom ? 0 : from.Actor, changes));
    }

    /// <summary>Whatever the master writes as the start of the round, the room stores its own time instead, and keeps it.</summary>
    KeyValuePair<string, Value> NoteStart(KeyValuePair<string, Value> change) =>
        change.Key != RoomOptions.StartKey ? change
        : properties[change.Key] is var known && known != 0 ? new(change.Key, known)
        : new(change.Key, Stamps.At(clock()));

    void Change(KeyValuePair<string, Value>[] changes)
    {
        properties.Change(changes);
        if (changes.Any(change => options.ShownProperties.Contains(change.Key)))
            Listing = Describe();
    }

    byte[] News(int author, int owner, KeyValuePair<string, Value>[] changes) =>
        writer.Start(ServerMessage.PropertiesChanged).Number(author).Number(owner).Properties(changes).Finish();

    /// <summary>
    /// Only the master can hand over its role. To avoid having two masters at once, the next one waits until the old one has confirmed that it has
    /// stopped, but no longer than <see cref="Timing.HandOver"/>.
    /// </summary>
    void HandOverMaster(Member from, MessageReader message)
    {
        var actor = message.Number();
        message.End();
        if (from != master || Find(actor) is not { } asked || ChooseHeir(asked) is not { } next || next == master)
            return;
        if (heir == null)
        {
            master!.Send(writer.Start(ServerMessage.ReleaseMaster).Finish());
            heirSince = clock();
        }
        heir = next;
        formerMasters.Add(from.Session.UserId);
    }

    /// <summary>
    /// Chooses the next master: if possible, the player whom the master has named. Players who have handed the role over before are only chosen if
    /// there is nobody else. Players who were complained about, have gone silent or have only just reconnected are never chosen. Returns null if
    /// there is nobody at all: then the master keeps the role.
    /// </summary>
    Member? ChooseHeir(Member asked)
    {
        var others = members.FindAll(member => member != master && CanLead(member));
        var mayLead = IsTrusted(asked) && IsHeard(asked) && IsInformed(asked.Session.HeardAgainAt);
        return mayLead && IsNew(asked) ? asked : others.Find(IsNew) ?? (mayLead ? asked : others.FirstOrDefault());
    }

    bool IsNew(Member member) => !formerMasters.Contains(member.Session.UserId);

    /// <summary>
    /// Replaces the master if most of the others complain. A single person isn't enough, or a hostile one could take the role from an honest master.
    /// So an address counts once, however many accounts it has, unless everybody is at the same one, as at a school.
    /// </summary>
    void HearComplaint(Member from, MessageReader message)
    {
        var actor = message.Number();
        message.End();
        if (actor != master!.Actor || IsSameUser(from, master) || clock() < masterSince + Timing.FirstComplaint)
            return;
        from.ComplainedAt = clock();
        var others = members.FindAll(member => !IsSameUser(member, master));
        var areNeighbours = others.TrueForAll(member => member.Session.Visitor.Home == from.Session.Visitor.Home);
        var voices = others.ToLookup(object (member) => areNeighbours ? member.Session.UserId : member.Session.Visitor.Home);
        // An address only counts as complaining if at least half of its players complain.
        var complaining = voices.Count(voice => voice.Count(Complains) * 2 >= voice.Count());
        if (complaining < 2 || complaining * 2 <= voices.Count)
            return;
        unjustMasters.Add(master.Session.UserId);
        if (FindLeader() is { } next)
            Promote(next);
    }

    bool Complains(Member member) => clock() - member.ComplainedAt < Timing.Complaint;

    static bool IsSameUser(Member one, Member other) => one.Session.UserId == other.Session.UserId;

    /// <summary>A room keeps its map: a different one would remove everything that players have on it.</summary>
    void LoadMap(Member from, MessageReader message)
    {
        var loaded = message.Name();
        message.End();
        if (from == master && map == "")
        {
            map = loaded;
            Tell(MapChanged(), except: from);
        }
        else if (map != "")
            from.Send(MapChanged());
    }

    byte[] MapChanged() => writer.Start(ServerMessage.MapChanged).Text(map).Finish();

    void Make(Member from, MessageReader message)
    {
        var said = Math.Clamp(message.Double(), from.Session.EarliestNews(clock()), clock());
        // Limits how old the object can claim to be. Otherwise a player could fake an earlier time for an attack, so that it hits without a warning.
        var time = Math.Max(said, clock() - Timing.LongestDelay);
        var body = message.Rest;
        var id = message.Number();
        message.Name();
        message.Vector();
        message.Byte();
        var belongsToRoom = message.Bool();
        message.SkipValues();
        message.End();

        if (ObjectIds.MakerOf(id) != from.Actor || memory.Holds(id))
            throw new OffenceException(DisconnectCause.BrokenMessage, $"Player {from.Actor} makes an object with the id {id}.");
        if (memory.IsFull || (belongsToRoom && from != master))
        {
            from.Send(Destroyed(id));
            return;
        }
        var news = writer.Start(ServerMessage.Made).Double(said).Double(time).Raw(body).Finish();
        memory.Make(id, from.Actor, belongsToRoom, news);
        Tell(news, except: from);
    }

    byte[] Destroyed(int id) => writer.Start(ServerMessage.Destroyed).Number(id).Finish();

    void Destroy(Member from, MessageReader message)
    {
        var id = message.Number();
        message.End();
        if (!memory.Holds(id))
            return;
        if (memory.OwnerOf(id) is var owner && (owner == RoomMemory.Nobody ? from != master : owner != from.Actor))
        {
            memory.Tell(from, id);
            return;
        }
        memory.Forget(id);
        Tell(Destroyed(id), except: from);
    }

    void Call(Member from, MessageReader message)
    {
        var to = To.Read(ref message);
        var said = Math.Clamp(message.Double(), from.Session.EarliestNews(clock()), clock());
        var body = message.Rest;
        var id = message.Number();
        message.Int();
        message.SkipValues();
        message.End();
        if (!ObjectIds.IsPlaced(id) && !memory.Holds(id))
            return;

        var call = writer.Start(ServerMessage.Called).Number(from.Actor).Bool(to.IsPublic).Bool(from == master && !to.IsKept).Double(said).Raw(body).Finish();
        switch (to.Who)
        {
            case To.Circle.Master when heir != null:
                forNextMaster.Add(call);
                break;
            case To.Circle.Master:
                master!.Send(call);
                break;
            case To.Circle.Player:
                Find(to.Actor)?.Send(call);
                break;
            default:
                if (to.IsKept && !memory.IsFullOfCalls)
                    memory.Keep(id, from.Actor, call);
                Tell(call, except: from);
                break;
        }
    }

    void Streams(Member from, MessageReader message)
    {
        var body = message.Rest;
        while (!message.Rest.IsEmpty)
        {
            message.Number();
            message.SkipValues();
        }
        Tell(writer.Start(ServerMessage.Streamed).Number(from.Actor).Bool(from == master).Raw(body).Finish(), except: from);
    }
}
