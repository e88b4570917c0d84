namespace Skirmora.Environments;

/// <summary>The scene of a battle: a map, and everything that armies need on it.</summary>
public static class Battlefield
{
    /// <summary>The camera size that shows the whole island until there is an army to follow.</summary>
    const float Overview = 96;

    public static IEnumerable<SceneObject> Build(string map) =>
    [
        BuildCamera(),
        BattleMap.Build(map),
        new("battle")
        {
            Components =
            {
                new SwarmsController { ShowBoidPickupFeedback = true, ShowFightDamageFeedback = true },
                new UnitCreator(),
                new SwarmSpawnController(),
                new AiDirector(),
                new BattlefieldInfo(),
                new GoldController(CollectableGold.Template),
                new InputController(),
            },
        },
        BuildVignette(),
        new("soldiers") { Components = { new BoidPool() } },
        new("effects") { Components = { new FXPool(BattleEffects.All), new FightFxController() } },
    ];

    static SceneObject BuildCamera()
    {
        var camera = new Camera { Size = Overview };
        // If an explosion shook the view much more, most of it would flicker, which can cause seizures.
        var shake = new CameraShake { MaxCollisionShakeAmount = 0.8f, MaxBombShakeAmount = 3 };
        return new("camera")
        {
            LocalPosition = new(0, 21, -20),
            Components = { camera, new CameraController(camera), shake, new BlurController(camera) },
        };
    }

    static Canvas BuildVignette()
    {
        var vignette = new Image("vignette") { Stretch = Vector2.One, Size = default };
        return new("hiding") { Order = -2, Components = { new ShowHideVignetteHideInTrees(vignette) }, Children = { vignette } };
    }
}
