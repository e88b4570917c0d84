namespace Skirmora.Rooms.Tests;

/// <summary>A simulated player with their own client. Notes everything that happens to them.</summary>
public sealed class Islander : IRoomScene
{
    Action? mapLoaded;

    public Islander(Island island, string name, string home = "")
        : this(name, new Cable(island.Service, $"id of {name}", home), () => island.Now)
    {
    }

    public Islander(string name, Cable cable, Func<double> clock)
    {
        Cable = cable;
        Client = new RoomClient(this, clock, userId: "nobody yet") { Nick = name, Log = Dropped.Add };
        Client.Regions = [new Region("here", Cable.Connect)];
        Client.Disconnected += cause => Story.Add($"disconnected: {cause}");
        Client.EnterFailed += failure => Story.Add($"not let in: {failure}");
        Room.Joined += () => Story.Add("joined");
        Room.Left += () => Story.Add("left");
        Room.PlayerEntered += player => Story.Add($"{player.Nick} came");
        Room.PlayerLeft += player => Story.Add($"{player.Nick} left");
        Room.MasterChanged += player => Story.Add($"{player.Nick} is master");
    }

    public RoomClient Client { get; }
    public CurrentRoom Room => Client.Room;

    /// <summary>What happened to this player, line by line.</summary>
    public List<string> Story { get; } = [];

    /// <summary>What the client dropped, and why.</summary>
    public List<string> Dropped { get; } = [];

    /// <summary>Declares the calls that a new object receives; set by tests that make calls.</summary>
    public Action<SharedObject> Prepare { get; set; } = _ => { };

    /// <summary>
    /// Whether this player also sends calls that aren't allowed. The client doesn't stop them, because on this player's side nothing declares who may
    /// call what.
    /// </summary>
    public bool IsRude { get; set; }

    /// <summary>Whether this player's game accepts objects that the others refuse.</summary>
    public bool AllowsAll { get; set; }

    /// <summary>The connection to the service.</summary>
    public Cable Cable { get; }

    /// <summary>Whether maps keep loading until <see cref="FinishLoading"/>.</summary>
    public bool LoadsSlowly { get; set; }

    public bool IsAlive { get; private set; } = true;

    /// <summary>The shared objects that this player sees, with their values.</summary>
    public IEnumerable<string> Objects =>
        Room.Objects.All.Select(shared => $"{shared.Template} {string.Join(", ", shared.Values)}").Order();

    /// <summary>This player's copy of a shared object.</summary>
    public SharedObject Find(SharedObject shared) => Room.Objects.Find(shared.Id)!;

    /// <summary>Stops this player's machine without warning.</summary>
    public void Die()
    {
        IsAlive = false;
        Cable.IsCut = true;
    }

    public void FinishLoading() => mapLoaded?.Invoke();

    void IRoomScene.Load(string map, Action loaded)
    {
        Story.Add($"loads {map}");
        if (LoadsSlowly)
            mapLoaded = loaded;
        else
            loaded();
    }

    bool IRoomScene.Create(SharedObject made)
    {
        if (made.Template == "Forbidden" && !AllowsAll)
            return false;
        Story.Add($"creates {made.Template}");
        made.Made += () => Story.Add($"{made.Template} knows {string.Join(", ", made.Values)}");
        if (IsRude)
            return true;
        made.Receive("Say", From.Anybody, (RoomPlayer from, string what) => Story.Add($"{from.Nick}: {what}"));
        made.Receive("Rule", From.Master, (string what) => Story.Add($"master: {what}"));
        made.Receive("Order", From.Owner, (string what) => Story.Add($"owner: {what}"));
        Prepare(made);
        return true;
    }

    void IRoomScene.Destroy(SharedObject gone) => Story.Add($"{gone.Template} is gone");
}
