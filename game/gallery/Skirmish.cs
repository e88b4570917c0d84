namespace Skirmora;

/// <summary>
/// A battle for trying things out: the player's army among bots. Taps lead it, and T shows what a bot thinks. The keys 1 to 6 give it a skill,
/// pressed again one with more stars: W and E use them. 7, 8 and 9 give it a bomb, a magnet and a star, for Q. The keys Z to N put another hero in
/// the lead, pressed again with more stars: R uses his skill.
/// </summary>
public sealed class Skirmish : Component, IFrame
{
    public const string Name = "Skirmish";

    const int Bots = 7;

    /// <summary>In the order of the heroes' ids.</summary>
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

    /// <summary>By now the player's heroes are known.</summary>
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
        for (var powerUp = PowerUp.PowerUpType.Bomb; powerUp <= PowerUp.PowerUpType.PowerStar; powerUp++)
            if (Input.WentDown(Key.D6 + (int)powerUp))
                SwarmGroupController.Instance?.CurrentPowerUpManager.SetNewPowerUp(powerUp, PowerUp.PowerUpType.None, number: 1);
        for (var hero = 0; hero < HeroKeys.Length; hero++)
            if (Input.WentDown(HeroKeys[hero]) && SwarmGroupController.Instance is { } army)
                Lead(army, ActiveSkillType.WildStrike + hero);
    }

    /// <summary>Puts a hero in the lead of an army, or gives the present leader another star.</summary>
    public static void Lead(SwarmGroupController army, ActiveSkillType hero)
    {
        var stars = army.HeroSkillData is { } card && card.SkillType == hero ? card.Stars % 3 + 1 : 1;
        army.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)hero, stars));
    }

    /// <summary>Deals out cards and heroes to the armies in turn, so that every kind of skill is present.</summary>
    public static void EquipAll()
    {
        var (cards, armies) = (SkillCardController.Instance!, SwarmsController.Instance!.GetAllSwarmGroups());
        for (var i = 0; i < armies.Count; i++)
        {
            foreach (var skill in armies[i].GetActiveSkills().ToArray())
                armies[i].SendRemoveActiveSkill(skill.Type);
            foreach (var place in (ReadOnlySpan<int>)[2 * i, 2 * i + 1])
                armies[i].QuickEquipActiveSkill(cards.GetActiveSkillData(cards.Skills[place % cards.Skills.Count])!.Id + 1);
            armies[i].LeadBy(cards.GetHeroSkillDataByHeroId((int)ActiveSkillType.WildStrike + i % HeroKeys.Length, stars: 3));
        }
    }

    /// <summary>Puts a card into the right slot, or replaces one that the player already has with one that has another star.</summary>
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
