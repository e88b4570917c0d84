/*
 * Completes the objects that Scenery.Build doesn't finish itself, chosen by the name of their
 * kind. Some get a component that acts on them, some get child objects with effects or trees, and
 * flat ones are laid on the water. The two classes call each other, but nothing here calls
 * Scenery.Build, so they can't loop. Sizes and trees are drawn from the same dice as the object's
 * picture, so an additional draw changes what is built after it.
 */
namespace Skirmora.Environments;

/// <summary>Adds movement and details to the objects in the sea around islands.</summary>
static class Seascape
{
    /// <summary>A drawing order above swells and small waves, but below everything that stands upright.</summary>
    const short OnWater = -8;

    static readonly Burst Steam = new("effect/steam")
    {
        Rate = 4,
        Duration = 1,
        Loops = true,
        Life = new(1.5f, 2.6f),
        Radius = 1.5f,
        Rise = new(2, 4),
        Size = new(1.1f, 1.8f),
        EndSize = 1.8f,
        Color = Color.White.WithAlpha(0.85f),
    };

    /// <summary>Adds what belongs to this kind of object: trees on an islet, a flame on a beacon, or the rocking of a boat.</summary>
    public static void Complete(SceneObject thing, string kind, Dice dice)
    {
        switch (kind)
        {
            case "longship" or "boat/afloat" or "net" or "lilies":
                thing.Add(new Afloat());
                break;
            case "trader":
                thing.Add(new Afloat());
                thing.Add(new Voyage());
                break;
            case "whale":
                thing.Add(new Whale());
                break;
            case "mist":
                thing.Add(new Mist());
                break;
            case "storm-cloud":
                thing.Children.Add(Scenery.BuildBolt(0));
                break;
            case "beacon":
                thing.Children.Add(Scenery.Above(15.5f, Scenery.Embers));
                // PictureLoop sets the picture of the sprite on its own object, so the flame needs
                // a child. On the beacon itself, the loop would replace the beacon's picture.
                thing.Children.Add(new("fire") { LocalPosition = new(0, 14.6f, -0.1f), Components = { new Sprite(), new PictureLoop("effect/fire", 10) } });
                break;
            case "sunken-ruin":
                thing.Children.Add(Scenery.Above(0, Scenery.Fireflies));
                break;
            case "islet/fire":
                thing.Children.Add(Scenery.Above(10.5f, Scenery.Smoke, Scenery.Embers));
                thing.Children.Add(new("steam") { LocalPosition = new(1, 0, -4.6f), Components = { new Particles(Steam) } });
                break;
            case "islet/palms":
                // Only the islet's own sprite is laid flat; the palms have their own sprites and
                // stay upright. The scale applies to them too: at 0.85, the palm at x = -3.2
                // stands at -2.72.
                Lay(thing);
                thing.LocalScale = new(dice.Float(0.85f, 1.2f));
                Plant(thing, "tree/palm", dice, new(-3.2f, 0, 0.8f), new(0.4f, 0, 2.4f), new(2.6f, 0, -0.8f));
                break;
            case "islet/grove":
                Lay(thing);
                thing.LocalScale = new(dice.Float(0.85f, 1.2f));
                Plant(thing, "tree/magic", dice, new(-2.6f, 0, 1), new(1.2f, 0, 2.4f));
                // The type is written out because a lone new(...) would be taken for the whole
                // span of places, and wouldn't compile.
                Plant(thing, "tree/mushroom", dice, new Vector3(2.4f, 0, -1));
                break;
            case "reef" or "kelp" or "shoal":
                Lay(thing);
                break;
            case "water/deep":
                Lay(thing);
                thing.LocalScale = new(dice.Float(1.2f, 2.2f));
                break;
        }
    }

    static void Lay(SceneObject thing)
    {
        // Relies on the sprite that Scenery.Build gives to each object.
        var sprite = thing.Get<Sprite>()!;
        (sprite.Lies, sprite.Order) = (true, OnWater);
    }

    static void Plant(SceneObject islet, string kind, Dice dice, params ReadOnlySpan<Vector3> places)
    {
        foreach (var place in places)
        {
            var sprite = new Sprite { Picture = dice.Pick(Pictures.Frames(kind)) };
            islet.Children.Add(new(kind) { LocalPosition = place, Components = { sprite, new Foliage(sprite) } });
        }
    }
}
