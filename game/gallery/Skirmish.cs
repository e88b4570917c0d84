namespace Skirmora;

/// <summary>
/// A test battle against bots. Clicks move the player's army, and T shows what a bot is thinking. The keys 1 to 6 add a skill or give it another
/// star; W and E use the skills. 7, 8 and 9 give the army a bomb, a magnet or a power star; Q uses it. The keys Z to N choose a hero or give him
/// another star; R uses his skill.
/// </summary>
public sealed class Skirmish : Component, IFrame
{
    public const string Name = "Skirmish";

    const int Bots = 7;

    /// <summary>The keys for the heroes, in the order of their ids.</summary>
    static readonly Key[] HeroKeys = [Key.Z, Key.X, Key.C, Key.V, Key.B, Key.N];

    const float RespawnDelay = 3;

    public static IEnumerable<SceneObject> Build() =>
    [
        .. NetworkView.Number(Battlefield.Build("Level_01_VolcanoIsland")),
        new("skirmish") { Components = { new Skirmish(), new TreeWatch() } },
    ];

    public static IEnumerable<SceneObject> BuildWithSkills() => [.. Build(), BuildControls()];

    public static Canvas BuildControls() => new()
    {
        Children = { new UISkillButtonController(), new GuiPowerUp { Element = { Anchor = Spot.BottomRight, Place = new(-210, 44), Size = new(132, 132) } } },
    };

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Begin);
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
    }

    /// <summary>Starts the battle, once the player's heroes are loaded.</summary>
    void Begin()
    {
        if (Player.Instance?.CurrentNation is { } nation)
        {
            var hero = nation.Heroes.Values.First();
            hero.SetActiveHeroSkillDataId(SkillCardController.Instance!.GetHeroSkillDataByHeroId(hero.Id, stars: 1).Id);
            nation.SetCurrentHero(hero);
        }
        var client = Multiplayer.Client;
        client.IsOffline = true;
        client.JoinOrCreate(Name, new RoomOptions { MaxPlayers = Bots + 1, Properties = NewRoom() });
        PlayerColors.ResetColorSlots();
        UnitCreator.Instance!.CreatePlayer(legionCount: 1);
        UnitCreator.Instance.CreateBots(Bots);
        InputController.Instance!.AllowInput(true);
        DynamicMusicController.Instance!.SwitchToBattleMusic();
        GameController.Instance!.CurrentMatch = MatchState.Running;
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
        for (var i = 0; i < Math.Min(skills.Count, 6); i++)
            if (Input.WentDown(Key.D1 + i))
                Give(skills[i]);
        foreach (var kind in PowerUpKind.All)
            if (Input.WentDown(Key.D6 + (int)kind.Type))
                SwarmGroupController.Instance?.CurrentPowerUpManager.SetNewPowerUp(kind.Type, PowerUpType.None, number: 1);
        for (var hero = 0; hero < HeroKeys.Length; hero++)
            if (Input.WentDown(HeroKeys[hero]) && SwarmGroupController.Instance is { } army)
                Lead(army, ActiveSkillType.WildStrike + hero);
    }

    /// <summary>Makes a hero the leader of an army. If he already is, changes his number of stars.</summary>
    public static void Lead(SwarmGroupController army, ActiveSkillType hero)
    {
        var stars = army.HeroSkillData is { } card && card.SkillType == hero ? card.Stars % 3 + 1 : 1;
        army.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)hero, stars));
    }

    /// <summary>Puts a card with this skill into the second slot. If there already is one in a slot, changes its number of stars.</summary>
    public static void Give(ActiveSkillType skill)
    {
        var cards = SkillCardController.Instance!;
        var own = cards.GetCurrentActiveSkillData(skill);
        var first = cards.GetActiveSkillData(skill)!.Id;
        var id = own == null ? first : first + own.Stars % 3;
        cards.AddSkillCardToInventory(id, 1, refillHealth: true);
        cards.ReplaceSkillFromSelection(own == null ? 1 : cards.FindSlot(skill), id);
    }
}
