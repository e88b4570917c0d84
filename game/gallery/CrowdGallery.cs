/*
 * Registers two test scenes whose objects are created when the scene's function runs, not during
 * registration. The first draws two rings and a thousand small white circles at random places, and
 * the second fills a square with ten thousand soldiers.
 */
namespace Skirmora;

/// <summary>Test scenes that show how evenly random places are spread over a ring, and how many sprites a machine can handle.</summary>
static class CrowdGallery
{
    const float OuterRadius = 15, InnerRadius = 10;
    const int Places = 1000, Side = 100, Spacing = 2;

    public static void Fill()
    {
        Scenes.Register("Spawn test", () =>
        [
            BuildCamera(18), BuildRing(OuterRadius, Color.Of(0xFFD84A)), BuildRing(InnerRadius, Color.Of(0xFF5A46)),
            .. Enumerable.Range(0, Places).Select(static _ => BuildPlace()),
        ]);
        Scenes.Register("Many sprites", () => [BuildCamera(90), .. Enumerable.Range(0, Side * Side).Select(BuildSoldier)]);
    }

    static SceneObject BuildCamera(float size) =>
        new("camera") { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = size, Background = Color.Of(0x3F5E34) } } };

    static SceneObject BuildRing(float radius, Color color) => new("ring") { Components = { new Ring { Radius = radius, Color = color } } };

    /// <summary>
    /// The radii passed to the random function are the ones the two big rings are drawn with, so a
    /// circle outside the band stands out.
    /// </summary>
    static SceneObject BuildPlace() => new("place")
    {
        LocalPosition = Helpers.Vector2ToVector3(Helpers.GetRandomPointInAnnulus(OuterRadius, InnerRadius) * OuterRadius),
        Components = { new Ring { Radius = 0.25f, Fill = Color.White } },
    };

    /// <summary>
    /// Turns a running number into a column and a row, centred on the origin. With 100 per side,
    /// number 250 is column 50 in row 2, which gives (0, 0, -96).
    /// </summary>
    static SceneObject BuildSoldier(int i) => new("soldier")
    {
        LocalPosition = new Vector3(i % Side - Side / 2, 0, i / Side - Side / 2) * Spacing,
        Components = { new Sprite("soldier/blue/idle/down/0") },
    };
}
