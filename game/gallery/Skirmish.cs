using Skirmora.Environments;
using Skirmora.FX;
using Skirmora.Rooms;
using Skirmora.SwarmLogic;
using Skirmora.UI;

namespace Skirmora;

/// <summary>A battle to try out: the player's army among bots that wander about. Taps lead it, Space splits it.</summary>
public sealed class Skirmish : Component, IFrame
{
    public const string Name = "Skirmish";

    const string Island = "ground/volcano-island";
    const int Bots = 7;
    const float RespawnDelay = 3;

    static readonly Vector2 Field = new(250, 190);

    /// <summary>The factor by which the island is larger than it was drawn, so that the whole field lies on land.</summary>
    static readonly Vector3 IslandSize = new(1.25f);

    public static IEnumerable<SceneObject> Build() =>
    [
        BuildCamera(),
        new("ground") { LocalScale = IslandSize, Components = { new Sprite(Island) { Lies = true, Order = -10 } } },
        new("sea") { LocalScale = IslandSize, Components = { new Sea(Island, Coast.Read("maps/island-coast.json")) } },
        new("music") { Components = { new Tune("sounds/island-calm.ogg") } },
        Obstacle("volcano", 3, -5, 12),
        Obstacle("camp", -55, -20, 5),
        Obstacle("rune-stone/on", 48, 28, 3),
        Obstacle("shrine/full", -40, 34, 3.5f),
        Obstacle("treasure", 62, -34, 4.5f),
        .. SpawnPoints(),
        new("battle")
        {
            Components =
            {
                new EnvironmentController(Field),
                new TreeController("Grove of firs", "Grove of leaf trees"),
                new SwarmsController { ShowBoidPickupFeedback = true, ShowFightDamageFeedback = true },
                new UnitCreator(),
                new SwarmSpawnController(),
                new InputController(),
                new Skirmish(),
            },
        },
        BuildVignette(),
        new("soldiers") { Components = { new BoidPool() } },
        new("effects") { Components = { new FXPool(MapThings.Effects), new FightFxController() } },
    ];

    static SceneObject BuildCamera()
    {
        var camera = new Camera();
        return new("camera") { LocalPosition = new(0, 21, -20), Components = { camera, new CameraController(camera), new CameraShake { MaxCollisionShakeAmount = 0.8f } } };
    }

    static Canvas BuildVignette()
    {
        var vignette = new Image("vignette") { Stretch = Vector2.One, Size = default };
        return new("hiding") { Components = { new ShowHideVignetteHideInTrees(vignette) }, Children = { vignette } };
    }

    static SceneObject Obstacle(string picture, float x, float z, float radius)
    {
        var obstacle = MapThings.BuildObstacle(picture, radius);
        obstacle.LocalPosition = new(x, 0, z);
        return obstacle;
    }

    /// <summary>They stand in a ring, from the top clockwise.</summary>
    static IEnumerable<SceneObject> SpawnPoints()
    {
        const int count = 16;
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / count);
            yield return new($"spawn point {i:00}")
            {
                LocalPosition = new(sin * 0.42f * Field.X, 0, cos * 0.4f * Field.Y),
                Components = { new SwarmSpawnPoint() },
            };
        }
    }

    protected override void Activated()
    {
        SaveController.OnSaveGameLoaded += Begin;
        SwarmGroupController.OnFocusOnDeathPosition += HandleOnFocusOnDeathPosition;
    }

    protected override void Deactivated()
    {
        SaveController.OnSaveGameLoaded -= Begin;
        SwarmGroupController.OnFocusOnDeathPosition -= HandleOnFocusOnDeathPosition;
    }

    /// <summary>The player's heroes are known by now.</summary>
    void Begin()
    {
        if (Player.Instance?.CurrentNation is { } nation)
            nation.SetCurrentHero(nation.Heroes.Values.First());
        var client = Multiplayer.Client;
        client.IsOffline = true;
        client.JoinOrCreate(Name, new RoomOptions { MaxPlayers = Bots + 1, Properties = NewRoom() });
        PlayerColors.ResetColorSlots();
        UnitCreator.Instance!.CreatePlayer(legionCount: 1);
        UnitCreator.Instance.CreateBots(Bots);
        InputController.Instance!.AllowInput(true);
    }

    static Dictionary<string, Value> NewRoom() => new()
    {
        ["Slots"] = """["","","","","","","","","",""]""",
        ["Seed"] = Dice.Rules.Int(0, int.MaxValue).ToString(),
    };

    void HandleOnFocusOnDeathPosition(bool isFocused)
    {
        if (!isFocused)
            After(RespawnDelay, Respawn);
    }

    void Respawn() => SwarmGroupController.Instance?.Respawn(isBot: false, forceRespawn: true);

    void IFrame.Frame()
    {
        if (Input.WentDown(Key.Space))
            SwarmGroupController.Instance?.Object.Get<ActiveSkills.ActiveSkillSplit>()?.UseSkill();
    }
}
