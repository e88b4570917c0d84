namespace Skirmora;

/// <summary>Joins a scene object to its copies on the other peers. Its neighbours declare in their first hook what they receive.</summary>
public sealed class NetworkView : Component
{
    /// <summary>The number of what leads the match. Objects of the map have higher ones.</summary>
    public const int Match = 0;

    int? number;
    SharedObject? shared;

    /// <summary>For an object of a map, which every peer has by itself. The map numbers it.</summary>
    public NetworkView()
    {
    }

    /// <summary>For another object that every peer has by itself: all give it the same number.</summary>
    public NetworkView(int number) => this.number = number;

    /// <summary>For an object that one peer has made for all.</summary>
    public NetworkView(SharedObject shared) => this.shared = shared;

    /// <summary>Known from the first hook on: while a map is built, the last one may still have its numbers.</summary>
    public SharedObject Shared => shared ??= Multiplayer.Client.Room.Objects.Place(
        number ?? throw new InvalidOperationException($"'{Object.Name}' is of no map that could number it."));

    protected override void Created() => _ = Shared;

    protected override void Destroyed() => shared?.Destroy();

    /// <summary>
    /// Numbers the objects of a map as they stand there. So the numbers follow from the map alone, and are the same on every peer.
    /// </summary>
    public static IEnumerable<SceneObject> Number(IEnumerable<SceneObject> map)
    {
        var last = Match;
        List<NetworkView> views = [];
        foreach (var item in map)
        {
            views.Clear();
            item.CollectInChildren(views, includeInactive: true);
            foreach (var view in views)
                view.number ??= ++last;
            yield return item;
        }
    }
}
