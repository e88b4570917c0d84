namespace Skirmora.Tests;

/// <summary>
/// Makes Loki try everything that exists in another player's game: each template, call, stream and property, with extreme and invalid values.
/// Finds all of these by itself, including new ones.
/// </summary>
sealed class Rage
{
    /// <summary>About as many as the service lets through in a room of three.</summary>
    const int DeedsASecond = 200;

    static readonly int[] Numbers = [0, 1, -1, 2, 100, 5000, int.MaxValue, int.MinValue];
    static readonly float[] Floats = [0, 1, -1, 1e-38f, 50, 1e9f, float.MaxValue, float.MinValue];

    readonly Random random = new(ByHand.Read("SEED", 17));
    readonly Loki loki;
    readonly GamePlayer victim;
    readonly string room;

    /// <summary>The values with which the victim last made each call. Loki gets past the most checks if he changes only some of them.</summary>
    readonly Dictionary<int, Value[]> known = [];

    public Rage(Loki loki, GamePlayer victim)
    {
        (this.loki, this.victim) = (loki, victim);
        room = loki.Room.Name;
        loki.Stream = WriteStream;
        victim.Cable.Overhear = Overhear;
    }

    /// <summary>The calls that were tried.</summary>
    public HashSet<string> Tried { get; } = [];

    CurrentRoom Room => loki.Room;

    void Overhear(byte[] sent)
    {
        if (sent[0] != (byte)ClientMessage.Call)
            return;
        var message = new MessageReader(sent.AsSpan(1));
        var values = new Value[Limits.Values];
        To.Read(ref message);
        message.Double();
        message.Number();
        known[message.Int()] = values[..message.Values(values)];
    }

    void WriteStream(List<Value> state)
    {
        for (var count = random.Next(5); count > 0; count--)
            state.Add(Wild((ValueKind)random.Next((int)ValueKind.Ints + 1)));
    }

    /// <summary>Sends as much in one frame as the service lets through.</summary>
    public void Act()
    {
        loki.Live();
        if (!Room.IsJoined)
            loki.Enter(room);
        for (var deeds = (int)(Time.Step * DeedsASecond); deeds > 0; deeds--)
            Do(random.Next(100));
    }

    void Do(int deed)
    {
        switch (deed)
        {
            case 0:
                Room.Change(isOpen: random.Next(2) == 0, isVisible: random.Next(2) == 0, random.Next(20));
                break;
            case 1 when Room.IsMaster:
                Room.LoadMap("Settings");
                break;
            // Loki only leaves if he can get back in: he may have closed the room himself while he was master.
            case 1 when random.Next(20) == 0 && Room is { IsOpen: true, MaxPlayers: var places } && Room.Players.Count < places:
                loki.ComeAndGo();
                break;
            case < 5:
                Room.Local.Properties[Pick(Room.Players.SelectMany(player => player.Properties.All.Keys), "Attack")] = WildProperty();
                break;
            case < 8:
                Room.Properties[Pick(Room.Properties.All.Keys, "Seed")] = WildProperty();
                break;
            case < 11:
                Make();
                break;
            case < 14:
                // Only destroys something once Loki has many objects, so that his armies can fight for a while.
                if (Room.Objects.All.Count(made => made.Maker == Room.Local.Actor) > 40)
                    Pick(Room.Objects.All.Where(made => made.Maker == Room.Local.Actor), null!).Destroy();
                break;
            default:
                Call();
                break;
        }
    }

    T Pick<T>(IEnumerable<T> among, T otherwise) => among.ToArray() is { Length: > 0 } all ? all[random.Next(all.Length)] : otherwise;

    void Make()
    {
        var template = Pick(victim.Ask(() => Multiplayer.SharedTemplates.ToArray()), "");
        var example = Pick(victim.Client.Room.Objects.All.Where(made => made.Template == template && !made.BelongsToRoom), null!);
        Value[] about = example == null ? [] : [.. example.Values.Select(value => ForMyself(value, example.Maker))];
        Room.Objects.Make(
            (byte)random.Next(256), belongsToRoom: Room.IsMaster && random.Next(2) == 0, template,
            random.Next(2) == 0 ? default : Wild(ValueKind.Vector3).Or(Vector3.Zero),
            random.Next(2) == 0 ? about : Spoil(about));
    }

    /// <summary>Changes a value from another player's message so that it refers to Loki instead of that player.</summary>
    Value ForMyself(Value value, int maker)
    {
        if (value.TryGet(out int number))
            return number == maker ? Room.Local.Actor : number;
        if (!value.TryGet(out byte[] record))
            return value;
        record = [.. record];
        for (var i = 0; i + sizeof(int) <= record.Length; i++)
            if (BitConverter.ToInt32(record, i) == maker)
                BitConverter.TryWriteBytes(record.AsSpan(i), Room.Local.Actor);
        return record;
    }

    void Call()
    {
        // Half of the calls go to objects that Loki made himself, because the other players' games accept those calls.
        var onlyOwn = random.Next(2) == 0;
        var targets = victim.Client.Room.Objects.All.Where(made => made.Receivers.Count > 0 && (!onlyOwn || made.Maker == Room.Local.Actor));
        if (Pick(targets, null!) is not { } target)
            return;
        var own = Room.Objects.Find(target.Id);
        if (own == null && target.Maker == 0)
            own = Room.Objects.Place(target.Id - ObjectIds.Of(0, 0));
        if (own == null)
            return;
        var receiver = Pick(target.Receivers, null!);
        Tried.Add(receiver.Name);
        var values = random.Next(3) > 0 && known.TryGetValue(Receiver.Key(receiver.Name), out var honest)
            ? Spoil(honest)
            : receiver.Values.Where(type => type != typeof(RoomPlayer)).Select(Wild).ToArray();
        var isKept = random.Next(300) == 0;
        To[] circles = [To.Others, To.Others, To.Others, To.Master, Pick(Room.Players, Room.Local), isKept ? To.OthersAndLater : To.Others];
        own.Call(receiver.Name, circles[random.Next(circles.Length)], values);
    }

    /// <summary>The same values, with about half of them changed.</summary>
    Value[] Spoil(Value[] values)
    {
        var spoilt = values.ToArray();
        for (var i = 0; i < spoilt.Length; i++)
            if (random.Next(2) == 0)
                spoilt[i] = spoilt[i].TryGet(out byte[] bytes) ? Spoil(bytes) : Wild(spoilt[i].Kind);
        return spoilt;
    }

    byte[] Spoil(byte[] bytes)
    {
        var spoilt = bytes.ToArray();
        for (var changes = random.Next(4); changes > 0 && spoilt.Length > 0; changes--)
            spoilt[random.Next(spoilt.Length)] = (byte)random.Next(256);
        return spoilt;
    }

    Value WildProperty() => Wild(Pick([ValueKind.None, ValueKind.Int, ValueKind.Bool, ValueKind.Float, ValueKind.Text], default));

    Value Wild(Type type) => Wild(
        type == typeof(int) ? ValueKind.Int
        : type == typeof(byte) ? ValueKind.Byte
        : type == typeof(bool) ? ValueKind.Bool
        : type == typeof(float) ? ValueKind.Float
        : type == typeof(string) ? ValueKind.Text
        : type == typeof(Vector2) ? ValueKind.Vector2
        : type == typeof(Vector3) ? ValueKind.Vector3
        : type == typeof(byte[]) ? ValueKind.Bytes
        : ValueKind.Ints);

    Value Wild(ValueKind kind) => kind switch
    {
        ValueKind.None => default,
        ValueKind.Int => WildInt(),
        ValueKind.Byte => (byte)Pick([0, 1, 255, random.Next(256)], 0),
        ValueKind.Bool => random.Next(2) == 0,
        ValueKind.Float => Pick(Floats, 0),
        ValueKind.Text => string.Concat(Enumerable.Repeat(Pick(["😀", "<size=900>", "_", "Ω\n"], ""), random.Next(30))),
        ValueKind.Vector2 => new Vector2(Pick(Floats, 0), Pick(Floats, 0)),
        ValueKind.Vector3 => new Vector3(Pick(Floats, 0), Pick(Floats, 0), Pick(Floats, 0)),
        ValueKind.Bytes => Spoil(new byte[random.Next(80)]),
        _ => Enumerable.Range(0, random.Next(30)).Select(_ => WildInt()).ToArray(),
    };

    /// <summary>An extreme number, or the number of an object or a player.</summary>
    int WildInt() => random.Next(3) switch
    {
        0 => Pick(Numbers, 0),
        1 => Pick(Room.Objects.All.Select(made => made.Id), 0),
        _ => Pick(Room.Players.Select(player => player.Actor), 0),
    };
}
