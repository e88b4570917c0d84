namespace Skirmora.Tests;

/// <summary>A battle with only one game client, on an empty field. This client is the master, and all armies stand still.</summary>
public abstract class BattleTest : GameTest
{
    protected BattleTest()
    {
        Arena.Prepare();
        Add(new Multiplayer("id of Anna"));
        Multiplayer.Client.IsOffline = true;
        Multiplayer.Client.JoinOrCreate("Valhalla", new RoomOptions { Properties = Arena.RoomOf(seed: 5).ToDictionary() });
        PlayerColors.ResetColorSlots();
        Add(new EnvironmentController(Arena.Field));
        Add(new SwarmsController());
        Add(new UnitCreator());
        Pass(0.1);
    }

    protected static Balancing Tuning => Balancing.Instance;

    /// <summary>Places an army of one swarm that faces in this direction.</summary>
    protected static SwarmController Place(int soldiers, Vector2 place, Vector2 direction = default, bool isPlayers = false)
    {
        if (isPlayers)
            UnitCreator.Instance!.CreatePlayer(1);
        else
            UnitCreator.Instance!.CreateBots(1);
        var army = SwarmsController.Instance!.GetAllSwarmGroups()[^1];
        army.AiVision.DisableAi();
        var swarm = army.GetSwarms()[0];
        swarm.InitSwarm(new() { BoidCount = (ushort)soldiers, SpawnPosition = place, SwarmDirection = direction });
        return swarm;
    }

    /// <summary>Makes all armies visible from now on.</summary>
    protected static void LookAtTheField() =>
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 200 } } });

    /// <summary>How far a swarm walks in a second.</summary>
    protected static float SpeedOf(SwarmController swarm)
    {
        var from = swarm.GetSwarmPosition();
        Pass(1);
        return Vector3.Distance(from, swarm.GetSwarmPosition());
    }
}
