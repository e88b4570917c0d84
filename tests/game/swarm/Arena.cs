namespace Skirmora.Tests;

/// <summary>A plain battlefield, for one player or several.</summary>
static class Arena
{
    public const string Name = "Arena";

    public static readonly Vector2 Field = new(250, 190);

    /// <summary>Registers the battlefield in this player's game.</summary>
    public static void Prepare()
    {
        Registry.FillBattlefield();
        Multiplayer.RegisterMap(Name, () => Build());
        Scenes.Lasting.Add(new SceneObject("tuning") { Components = { new Balancing(dontUpdateBalancing: true) } });
        Scenes.Lasting.Add(new SceneObject("cards") { Components = { new SkillCardController(), new BuffController() } });
        Equip(ActiveSkillType.Split, ActiveSkillType.Dragon);
    }

    /// <summary>Selects these two skills for this player's battles, each with this many stars.</summary>
    public static void Equip(ActiveSkillType first, ActiveSkillType second, int stars = 1)
    {
        var cards = SkillCardController.Instance!;
        foreach (var card in cards.GetCurrentSelectedSkillCards().ToArray())
            cards.RemoveSkillFromSelection(card);
        foreach (var skill in (ActiveSkillType[])[first, second])
        {
            var id = cards.GetActiveSkillData(skill)!.Id + stars - 1;
            cards.AddSkillCardToInventory(id, 1, refillHealth: true);
            cards.AddSkillToSelection(cards.GetSkillDataById(id));
        }
    }

    /// <summary>Makes this player's game play every match here, with bots in the free places if wanted.</summary>
    public static void ReplaceMaps(bool spawnsBots = true)
    {
        foreach (var map in Enum.GetNames<NetworkController.PlayScene>())
            Multiplayer.RegisterMap(map, () => [.. Build(spawnsBots), new("soldiers") { Components = { new BoidPool() } }]);
    }

    public static IEnumerable<SceneObject> Build(bool spawnsBots = false)
    {
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 16);
            yield return new($"point {i:00}") { LocalPosition = new(100 * sin, 0, 75 * cos), Components = { new SwarmSpawnPoint() } };
        }
        yield return new("battle")
        {
            Components =
            {
                new EnvironmentController(Field),
                new TreeController("Grove of firs"),
                new SwarmsController { ShowFightDamageFeedback = true },
                new UnitCreator(),
                new SwarmSpawnController { SpawnBots = spawnsBots },
            },
        };
    }

    /// <summary>The groups of free soldiers on this game's battlefield. They appear two seconds after the map.</summary>
    public static List<Mercenary> FreeSoldiers()
    {
        var groups = new List<Mercenary>();
        UnitCreator.Instance!.Object.CollectInChildren(groups);
        return groups;
    }

    /// <summary>Removes all free soldiers, who would make the armies grow.</summary>
    public static void RemoveFreeSoldiers() => FreeSoldiers().ForEach(group => group.Object.IsActiveSelf = false);

    /// <summary>A random point on this game's battlefield.</summary>
    public static Vector3 Somewhere()
    {
        var field = EnvironmentController.Instance!.GetEnvironmentDimension();
        return new(Dice.Rules.Float(-0.5f, 0.5f) * field.X, 0, Dice.Rules.Float(-0.5f, 0.5f) * field.Y);
    }

    /// <summary>The properties of a battle's room. By hand, any test can be tried with another room: SEED=8 dotnet test …</summary>
    public static KeyValuePair<string, Value>[] RoomOf(int seed) =>
        [new("Slots", """["","","","","","","","","",""]"""), new("Seed", $"{ByHand.Read("SEED", seed)}")];

    /// <summary>For each army, the size of each swarm, and which swarm the hero is in, as this player sees it.</summary>
    public static string[] CountSoldiers() =>
    [
        .. from army in SwarmsController.Instance!.GetAllSwarmGroups()
           orderby army.GetGroupID()
           let swarms = from swarm in army.GetSwarms() orderby swarm.GetSwarmId() select $"{swarm.GetSwarmId()}={swarm.GetCurrentBoidCount()}{(swarm.HasHero ? " with hero" : "")}"
           select $"{army.GetGroupID()}: {string.Join(' ', swarms)}",
    ];
}
