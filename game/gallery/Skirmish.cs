namespace Skirmora;

/// <summary>
/// A battle to try out: the player's army among bots. Taps lead it, and T shows what a bot thinks. The keys 1 to 6 give it a skill, again one
/// with more stars: W and E use them.
/// </summary>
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

    public static IEnumerable<SceneObject> BuildWithSkills() => [.. Build(), new Canvas { Children = { new UISkillButtonController() } }];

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
        var skills = SkillCardController.Instance!.Skills;
        for (var i = 0; i < skills.Count; i++)
            if (Input.WentDown(Key.D1 + i))
                Give(skills[i]);
    }

    /// <summary>Puts a card into the right slot, or one with another star in place of one that the player has.</summary>
    public static void Give(ActiveSkillType skill)
    {
        var cards = SkillCardController.Instance!;
        var own = cards.GetCurrentActiveSkillData(skill);
        var first = cards.GetActiveSkillData(skill)!.Id;
        var id = own == null ? first : first + own.Stars % 3;
        cards.AddSkillCardToInventory(id, 1, refillHealth: true);
        cards.ReplaceSkillFromSelection(own?.SkillType ?? cards.GetCurrentSelectedSkillCards()[1].SkillType, id);
    }
}
