namespace Skirmora;

/// <summary>A battle to try out: the player's army among bots. Taps lead it, Space splits it, and T shows what a bot thinks.</summary>
public sealed class Skirmish : Component, IFrame
{
    public const string Name = "Skirmish";

    const int Bots = 7;
    const float RespawnDelay = 3;

    public static IEnumerable<SceneObject> Build() =>
    [
        .. NetworkView.Number(Battlefield.Build("Level_01_VolcanoIsland")),
        new("skirmish") { Components = { new Skirmish(), new TreeWatch() } },
    ];

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Begin);
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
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
        DynamicMusicController.Instance!.SwitchToBattleMusic();
    }

    static Dictionary<string, Value> NewRoom() => new() { [RoomSeats.Key] = RoomSeats.AllFree, [RoomSeed.Key] = RoomSeed.Draw() };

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
