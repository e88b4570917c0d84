/*
 * Builds a map object of a given kind: a sprite with one of that kind's pictures, plus the
 * particles or lightning that the kind calls for. Build handles a few kinds itself and passes the
 * others to Seascape.Complete, which in turn uses Above, BuildBolt and some of the bursts from
 * here. The pictures are picked with the caller's dice, so with a fixed seed, the same order of
 * calls gives the same objects.
 */
namespace Skirmora.Environments;

/// <summary>Creates the objects on maps from the names of their pictures.</summary>
public static class Scenery
{
    public static readonly Burst Smoke = new("effect/smoke")
    {
        Rate = 1.6f,
        Duration = 1,
        Loops = true,
        Life = new(3, 4.5f),
        Radius = 2,
        Rise = new(3, 5),
        Speed = new(0, 1),
        Size = new(1.6f, 2.6f),
        EndSize = 2.2f,
        Color = Color.White.WithAlpha(0.7f),
    };

    /// <summary>
    /// Has to stand above Fireflies and Sparks, because static fields are set in the order of the
    /// text and both copy this one. A change here also reaches the values that they don't override,
    /// such as Size and Glows.
    /// </summary>
    public static readonly Burst Embers = new("effect/spark")
    {
        Rate = 7,
        Duration = 1,
        Loops = true,
        Life = new(0.8f, 1.6f),
        Radius = 2,
        Rise = new(5, 10),
        Speed = new(1, 4),
        Gravity = 9,
        Size = new(0.5f, 1),
        EndSize = 0.3f,
        Color = Color.Of(0xFFB347),
        Glows = true,
    };

    public static readonly Burst Fireflies = Embers with
    {
        Rate = 3,
        Life = new(3, 5),
        Radius = 11,
        Height = new(1, 6),
        Rise = new(-0.4f, 0.8f),
        Speed = new(0, 1),
        Gravity = 0,
        Color = Color.Of(0xE8FF9A),
    };

    static readonly Burst Sparks = Embers with
    {
        Life = new(0.2f, 0.5f),
        Radius = 1,
        Rise = new(-3, 5),
        Speed = new(2, 6),
        Gravity = 0,
        Color = Color.Of(0x8CECFF),
    };

    public static SceneObject Build(string kind, Dice dice)
    {
        var thing = new SceneObject(kind) { Components = { new Sprite { Picture = dice.Pick(Pictures.Frames(kind)) } } };
        switch (kind)
        {
            case "volcano":
                thing.Children.Add(Above(20.5f, Smoke, Embers));
                break;
            case "lava":
                thing.Children.Add(Above(0.5f, Embers));
                break;
            case "great-tree" or "ruin" or "pond":
                thing.Children.Add(Above(0, Fireflies));
                break;
            case "lightning-rod":
                thing.Children.Add(Above(22, Sparks));
                thing.Children.Add(BuildBolt(23));
                break;
            case "storm-hammer":
                thing.Children.Add(Above(10, Sparks));
                break;
            // A kind that Seascape doesn't know either stays a plain picture, so a new kind
            // without effects needs no case.
            default:
                Seascape.Complete(thing, kind, dice);
                break;
        }
        return thing;
    }

    /// <summary>Lightning that strikes now and then, ending at this height.</summary>
    public static SceneObject BuildBolt(float height)
    {
        // The object and Lightning must share this sprite, because Lightning sets its picture in
        // each frame, and clears it between strikes.
        var bolt = new Sprite();
        return new("bolt") { LocalPosition = new(0, height, -0.2f), Components = { bolt, new Lightning(bolt) } };
    }

    public static SceneObject Above(float height, params Burst[] bursts)
    {
        var place = new SceneObject("effects") { LocalPosition = new(0, height, -0.1f) };
        foreach (var burst in bursts)
            place.Add(new Particles(burst));
        return place;
    }
}
