namespace Skirmora;

// Bots: how many, how strong, and with which hero.
public sealed partial class UnitCreator
{
    WeightedRandom<AiStrength>? strengths;
    int spawnedBots;

    /// <summary>Fills the room's free places with bots, and freezes all armies until the match starts.</summary>
    public void FillRoomWithBots()
    {
        var room = Multiplayer.Client.Room;
        if (SwarmSpawnController.Instance is { SpawnBots: true })
            CreateBots(room.MaxPlayers - room.Players.Count);
        SwarmsController.Instance?.FrezzeSwarms(true);
    }

    /// <summary>Creates bots, if this peer is the master.</summary>
    /// <param name="botSpawnPosition">Where the bots appear; by default, each gets its own spawn point.</param>
    /// <param name="boids">The number of soldiers of each bot; 0 for as many as a player starts with.</param>
    /// <param name="heroID">The bots' hero; 0 gives each bot a different one.</param>
    /// <param name="skillId1">The bots' first card; -1 for random cards.</param>
    /// <param name="heroStars">The stars of the hero's skill; 0 lets the bot's strength decide.</param>
    public void CreateBots(
        int count, Vector3 botSpawnPosition = default, int boids = 0, int heroID = 0, int skillId1 = -1, int skillId2 = -1, int heroStars = 0)
    {
        if (!Multiplayer.Client.Room.IsMaster)
            return;
        for (var i = 0; i < count; i++)
        {
            var difficulty = GetNextBotDifficulty();
            spawnedBots++;
            var hero = Player.Instance?.CurrentNation?.GetHeroByID(ChooseHero(heroID));
            Create(belongsToRoom: true, new()
            {
                OwnerID = Multiplayer.Client.Room.Objects.ReserveId(),
                BoidCount = boids > 0 ? (ushort)boids : Balancing.Instance.PlayerLegionToBoidSize[0],
                SwarmState = (byte)SwarmController.SwarmState.Spawn,
                SpawnPosition = Helpers.Vector3ToVector2(botSpawnPosition != default ? botSpawnPosition : EvaluateSpawnPosition(i, isBot: true)),
                PlayerType = UnitValues.Bot,
                HeroID = (ushort)(hero?.Id ?? 0),
                IsActive = 1,
                AiDifficulty = (byte)difficulty.Strength,
                HeroSkillId = (ushort)ChooseHeroSkill(hero, heroStars, difficulty.Strength),
                // These upgrades decide fights between equally large armies, so a bot's upgrade levels never exceed the player's level.
                AiHeroUpgradeLevel = (byte)Math.Min(DrawLevel(difficulty.HeroUpgradeMinMaxLevel), Level.LevelOfAllRounds),
                AiArmyUpgradeLevel = (byte)Math.Min(DrawLevel(difficulty.NationUpgradeMinMaxLevel), Level.LevelOfAllRounds),
                SkillIds = [.. skillId1 >= 0 && skillId2 >= 0 ? [skillId1, skillId2] : SkillCardController.GetRandomBotsSkillsIds()],
            });
        }
    }

    /// <summary>A random whole number from the lower limit to the upper limit plus 1.</summary>
    static byte DrawLevel(Vector2 range) => (byte)MathF.Round(Dice.Rules.Float(range.X, range.Y + 1));

    /// <summary>Gives each bot of a battle the next hero in the list, which ends with "no hero". After that, heroes are random.</summary>
    int ChooseHero(int heroID)
    {
        if (heroID != 0 || MatchRules.Now.DoBotsSpar)
            return heroID;
        var heroes = Enum.GetValues<Hero.HeroIds>().Where(hero => hero != Hero.HeroIds.Vikings_TerrorGoat || Balancing.Instance.IsNewHeroesEnabled)
            .OrderBy(hero => hero == Hero.HeroIds.None).ToArray();
        return (int)(spawnedBots < heroes.Length ? heroes[spawnedBots] : Dice.Rules.Pick(heroes));
    }

    /// <summary>
    /// The id of the card for a bot's hero skill; 0 for none. Bots have none while the player's hero skills are locked. The cards of strong bots have
    /// more stars.
    /// </summary>
    static int ChooseHeroSkill(Hero? hero, int stars, AiStrength strength)
    {
        if (hero == null || stars == 0 && (!HeroSkillController.IsHeroLogicUnlocked() || MatchRules.Now.DoBotsSpar))
            return 0;
        stars = stars > 0 ? stars : strength switch
        {
            AiStrength.VeryEasy => 1,
            AiStrength.Easy => Dice.Rules.Int(1, 3),
            AiStrength.Medium => 2,
            AiStrength.Hard => Dice.Rules.Int(2, 4),
            _ => 3,
        };
        return SkillCardController.Instance?.GetHeroSkillDataByHeroId(hero.Id, stars).Id ?? 0;
    }

    /// <summary>A copy of the next bot's difficulty.</summary>
    public BotDifficulty GetNextBotDifficulty()
    {
        var strength = MatchRules.Now.DoBotsSpar ? AiStrength.Easy : (strengths ??= NewStrengthDraw()).Next();
        return Balancing.Instance.BotDifficulties.FirstOrDefault(row => row.Strength == strength)?.Clone()
            ?? new() { Strength = AiStrength.VeryHard };
    }

    /// <summary>The odds of meeting bots of each strength at the player's level.</summary>
    static WeightedRandom<AiStrength> NewStrengthDraw()
    {
        var rows = Balancing.Instance.PlayerLevels;
        var row = rows.LastOrDefault(row => row.Level <= Level.LevelOfAllRounds) ?? rows[0];
        return WeightedRandom<AiStrength>.OfPercentages(
            [.. row.AvailableAis.Select(ai => new WeightedRandomItem<AiStrength>(ai.Level, (int)MathF.Round(ai.Probability * 100)))]);
    }

    /// <summary>The strength of bots that match a player of this level.</summary>
    public static AiStrength GetAiStrengthOfPlayer(int playerLevel)
    {
        var rows = Balancing.Instance.BotDifficulties;
        return (rows.LastOrDefault(row => row.NationUpgradeMinMaxLevel.X <= playerLevel) ?? rows[0]).Strength;
    }

    /// <summary>Gives an army the components that a bot needs to lead it.</summary>
    public SwarmGroupAIController PrepareSwarnGroupForBotAi(SwarmGroupController army)
    {
        Func<BehaviorTree, AiTask> build = MatchRules.Now.DoBotsSpar ? BotTrees.BuildTutorialBot : BotTrees.BuildBot;
        var tree = new BehaviorTree(new(army, army.AiVision), build) { IsEnabled = false };
        army.AiVision.MainAiBehaviorTree ??= tree;
        var botAi = new SceneObject("botAi") { Components = { tree } };
        var companion = army.Object.Get<SwarmGroupAIController>() ?? army.Object.Add(new SwarmGroupAIController());
        army.SetBotAiReferences(botAi, companion);
        army.Object.Children.Add(botAi);
        return companion;
    }
}
