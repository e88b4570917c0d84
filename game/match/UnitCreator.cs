namespace Skirmora;

/// <summary>Creates the armies of a battle, and everything else that must exist on all peers.</summary>
public sealed partial class UnitCreator : Component
{
    /// <summary>How many spare swarms each army has for splitting.</summary>
    public const int SpareSwarms = 3;

    public static UnitCreator? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Deactivated() => Instance = null;

    /// <summary>Creates the local player's army, at once or after a second.</summary>
    public void StartCreatePlayer(bool instant, int legionCount)
    {
        if (instant)
            CreatePlayer(legionCount);
        else
            Run(CreatePlayerLater(legionCount));
    }

    IEnumerator<Wait> CreatePlayerLater(int legionCount)
    {
        yield return Wait.Seconds(1);
        CreatePlayer(legionCount);
    }

    /// <summary>Creates the local player's army.</summary>
    /// <param name="legionCount">The army's size: 1 to 3.</param>
    /// <param name="soldiers">The exact number of soldiers; null to use the army's size.</param>
    public void CreatePlayer(int legionCount, int? soldiers = null)
    {
        var hero = Player.Instance?.CurrentNation?.GetCurrentHero();
        Create(belongsToRoom: false, new()
        {
            OwnerID = Multiplayer.Client.LocalPlayer.Actor,
            BoidCount = (ushort?)soldiers ?? Balancing.Instance.PlayerLegionToBoidSize[Math.Clamp(legionCount - 1, 0, 2)],
            SpawnPosition = Helpers.Vector3ToVector2(EvaluateSpawnPosition(NetworkController.Instance?.UsedSlot ?? 0, isBot: false)),
            PlayerType = UnitValues.Player,
            HeroID = (ushort)(hero?.Id ?? 0),
            IsActive = 1,
            AiDifficulty = (byte)GetAiStrengthOfPlayer(Level.LevelOfAllRounds),
            HeroSkillId = (ushort)(hero?.GetActiveHeroSkillDataId() ?? 0),
            SkillIds = [.. SkillCardController.Instance?.GetCurrentSelectedSkillCards().Select(card => card.Id) ?? []],
        });
    }

    /// <summary>Creates an army, its first swarm and its spare swarms.</summary>
    static void Create(bool belongsToRoom, UnitValues army)
    {
        var objects = Multiplayer.Client.Room.Objects;
        var record = army.WriteBytes();
        objects.Make(0, belongsToRoom, SwarmGroupTemplate.Name, Vector3.Zero, record);
        objects.Make(0, belongsToRoom, SwarmTemplate.Name, Vector3.Zero, record);
        var spare = new UnitValues
        {
            OwnerID = army.OwnerID,
            SpawnPosition = army.SpawnPosition,
            PlayerType = army.PlayerType,
            SkillIds = army.SkillIds,
        }.WriteBytes();
        for (var i = 0; i < SpareSwarms; i++)
            objects.Make(0, belongsToRoom, SwarmTemplate.Name, Vector3.Zero, spare);
    }

    /// <summary>Puts a group of free soldiers on the battlefield, on this peer only.</summary>
    public SceneObject CreateFreeBoid(Vector3 pos) => Templates.Make(Mercenary.Template, pos, Object);
}
