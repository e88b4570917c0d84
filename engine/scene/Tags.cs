namespace Skirmora.Engine;

/// <summary>The active objects by their tag.</summary>
static class Tags
{
    static readonly Dictionary<string, List<SceneObject>> Tagged = [];

    public static void Add(SceneObject item)
    {
        if (item.Tag == "")
            return;
        if (!Tagged.TryGetValue(item.Tag, out var items))
            Tagged.Add(item.Tag, items = []);
        items.Add(item);
    }

    public static void Remove(SceneObject item)
    {
        if (item.Tag != "" && Tagged.TryGetValue(item.Tag, out var items))
            items.Remove(item);
    }

    public static SceneObject? First(string tag) => Tagged.TryGetValue(tag, out var items) && items.Count > 0 ? items[0] : null;

    public static IReadOnlyList<SceneObject> All(string tag) => Tagged.TryGetValue(tag, out var items) ? items : [];
}
