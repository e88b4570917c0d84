namespace Skirmora.Environments;

/// <summary>Builds the objects on maps, such as groves, obstacles and free soldiers.</summary>
public static class MapThings
{
    /// <summary>The radius of a tree that hides swarms.</summary>
    const float TreeRadius = 1;

    /// <summary>Where a grove's trees stand, relative to its middle.</summary>
    static readonly Vector3[] Trees =
    [
        new(0.4f, 0, 0.6f), new(5.3f, 0, 1.9f), new(1.9f, 0, 5.4f), new(-4.4f, 0, 3.2f), new(-3.1f, 0, -3.9f), new(3.6f, 0, -4.1f),
    ];

    /// <summary>The probabilities of groups of one to five free soldiers, in per cent.</summary>
    static readonly int[] Groups = [70, 20, 10, 0, 0];

    /// <summary>Free soldiers who are waiting for an army.</summary>
    public static SceneObject BuildMercenary()
    {
        var volume = new Volume { Radius = 1.5f };
        return new(Mercenary.Template)
        {
            Layer = BattleLayers.Items,
            Components = { volume, new Mercenary(volume) { RespawnTimer = 25, Probabilities = Groups } },
        };
    }

    public static SceneObject BuildGold()
    {
        var (sprite, volume) = (new Sprite(), new Volume { Radius = 1.2f });
        var coins = BuildCoins(5);
        return new(CollectableGold.Template) { Layer = BattleLayers.Gold, Components = { sprite, volume, new CollectableGold(sprite, volume, coins), coins } };
    }

    /// <summary>A burst of coins that fly up each time it is enabled.</summary>
    public static Particles BuildCoins(int count) => new(new(Signs.Gold)
    {
        Count = count,
        Life = new(0.4f, 0.6f),
        Radius = 0.8f,
        Speed = new(1, 4),
        Rise = new(12, 18),
        Gravity = 50,
        Size = new(0.35f, 0.45f),
    })
    { IsEnabled = false };

    /// <summary>A few trees of one kind, among which a small army can hide.</summary>
    /// <param name="variants">How many pictures there are of this kind.</param>
    public static SceneObject BuildGrove(string kind, int variants)
    {
        var grove = new SceneObject($"grove of {kind}");
        for (var i = 0; i < Trees.Length; i++)
        {
            var tree = new SceneObject("tree") { LocalPosition = Trees[i], Components = { new Sprite($"tree/{kind}/{i % variants}") } };
            grove.Children.Add(MakeHidingPlace(tree));
        }
        return grove;
    }

    /// <summary>Makes a tree a hiding place for swarms.</summary>
    public static SceneObject MakeHidingPlace(SceneObject tree)
    {
        tree.Layer = BattleLayers.Tree;
        tree.Add(new Volume { Radius = TreeRadius });
        var sprite = tree.Get<Sprite>()!;
        var (leaves, crown) = (new Foliage(sprite), new SeeThrough(sprite));
        tree.Add(leaves);
        tree.Add(crown);
        tree.Add(new HideSwarmInTree(leaves, crown));
        return tree;
    }

    /// <summary>A thing that nobody can walk through.</summary>
    public static SceneObject BuildObstacle(string picture, float radius) =>
        MakeObstacle(new(picture) { Components = { new Sprite(picture) } }, radius);

    /// <summary>Turns a thing into an obstacle.</summary>
    public static SceneObject MakeObstacle(SceneObject thing, float radius)
    {
        thing.Layer = BattleLayers.Obstacle;
        thing.Add(new Volume { Radius = radius });
        thing.Add(new Obstacle(radius));
        if (thing.Get<Sprite>() is { } sprite)
            thing.Add(new SeeThrough(sprite));
        return thing;
    }
}
