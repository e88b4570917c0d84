/*
 * Registers scenes in which a number of looping effects play in front of a fixed camera. Fill
 * describes a scene by a count and a function from an index to an object, and Add puts the camera
 * in front of the objects this function builds. Places, angles and speeds come from Dice.Effects,
 * and are rolled for each object while the scene is being built.
 */
namespace Skirmora;

/// <summary>Animated effects, many at a time.</summary>
static class EffectGallery
{
    const int Many = 50, Spears = 10;

    static readonly Color Fire = Color.Of(0xFFB43C), Steel = Color.Of(0xC8DCF0), Danger = Color.Of(0xFF5A46), Plasma = Color.Of(0x9FD8FF);

    public static void Fill()
    {
        Add("Effects: bullets", Many, _ => Build("attack/bomb", 0.5f, Steel, Somewhere()));
        Add("Effects: explosions", Many, _ => Build("effect/hit/0", 1.4f, Fire, Somewhere()));
        Add("Effects: retreat", Many, _ => Build("ground/heading", 2, Danger, Somewhere()));
        string[] layers = ["effect/fire/2", "effect/hit/1", "effect/smoke/1", "effect/smoke/3", "effect/steam/1", "effect/steam/3"];
        // Lays the layers side by side, 4 apart: index 0 is at x = -10 and index 5 at x = 10. The
        // first two are tinted like fire, and the others keep their own colours under white.
        Add("Effects: a round explosion", layers.Length, i => Build(layers[i], 1.5f, i < 2 ? Fire : Color.White, new(4 * i - 10, 0, 3)));
        Add("Effects: spears", Spears, _ => Point(Build("ground/sword", 0.35f, Plasma, default)));
    }

    static void Add(string name, int count, Func<int, SceneObject> build) => Scenes.Register(name, () =>
    [
        new("camera") { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 8, Background = Color.Of(0x3F5E34) } } },
        .. Enumerable.Range(0, count).Select(build),
    ]);

    /// <summary>
    /// A spot on the ground, up to 10 to either side and up to 7 to the front or back.
    /// </summary>
    static Vector3 Somewhere() => new(Dice.Effects.Float(-10, 10), 0, Dice.Effects.Float(-7, 7));

    /// <summary>Creates an effect with a random speed, so that the effects don't all move in step.</summary>
    static SceneObject Build(string picture, float size, Color color, Vector3 place) => new(picture)
    {
        LocalPosition = place,
        LocalScale = new(size),
        Components = { new Sprite(picture) { Color = color }, new AlkemiFXAnimation(isLooping: true, timeScale: Dice.Effects.Float(0.7f, 1.2f)) },
    };

    /// <summary>Places a spear near the middle, pointing outwards in a random direction.</summary>
    static SceneObject Point(SceneObject spear)
    {
        (spear.Get<Sprite>()!.Lies, spear.LocalAngle) = (true, Dice.Effects.Float(0, 360));
        // Forward depends on the angle, so the angle must be set first. This replaces the place
        // given to Build, and puts the spear 2 from the middle, pointing away from it.
        spear.LocalPosition = spear.Forward * 2;
        return spear;
    }
}
