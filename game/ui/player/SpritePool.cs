namespace Skirmora.UI;

/// <summary>Finds the picture for a value, such as a currency or a hero. Returns null if there is none.</summary>
/// <remarks>When you add a value that is shown to players, add its picture here.</remarks>
public sealed class SpritePool
{
    /// <summary>The ring around a player's avatar, and the plate below it with the level.</summary>
    public readonly record struct LevelSprite(Picture? PrestigeSprite, Picture? LevelFrameSprite);

    /// <summary>The most stars that a card can have.</summary>
    public const int MostStars = 3;

    static readonly Dictionary<RewardType, string> CurrencySprites = new()
    {
        [RewardType.Gold] = Signs.Gold,
        [RewardType.Rubies] = Signs.Rubies,
        [RewardType.Globes] = Signs.Globes,
        [RewardType.XP] = Signs.Xp,
        [RewardType.Points] = Signs.Points,
    };

    static readonly Dictionary<MissionTarget, string> MissionSprites = new()
    {
        [MissionTarget.Camp] = Signs.Camp,
        [MissionTarget.Combat] = Signs.Battle,
        [MissionTarget.Gold] = Signs.Gold,
        [MissionTarget.Soldier] = Signs.Soldiers,
        [MissionTarget.Treasure] = Signs.Treasure,
        [MissionTarget.RuneStone] = Signs.RuneStone,
        [MissionTarget.Move] = "icon/treasure-map",
        [MissionTarget.Army] = Signs.BeatenArmy,
        [MissionTarget.Tree] = "icon/evergreen-tree",
        [MissionTarget.RangeFire] = Signs.Arrows,
        [MissionTarget.ReachStrength10] = "icon/castle",
        [MissionTarget.CriticalHit] = "icon/dagger",
        [MissionTarget.PowerUp] = Signs.Shrine,
        [MissionTarget.NugrimUsage] = "avatar/nurgrim",
        [MissionTarget.BjornUsage] = "avatar/bjoern",
        [MissionTarget.MjoelnarUsage] = "avatar/mjolnar",
        [MissionTarget.BoidMagnetUsage] = Signs.Magnet,
        [MissionTarget.RangeAttackKill] = Signs.Arrows,
        [MissionTarget.PlayWithGoat] = "icon/goat-plain",
        [MissionTarget.PlayWithDragon] = "icon/dragon-head",
        [MissionTarget.PlayWithBallista] = "icon/ballista",
        [MissionTarget.PlayWithCatapult] = "icon/catapult",
        [MissionTarget.RentASkill] = "icon/clapper-board",
        [MissionTarget.RespawnWithPotion] = Signs.Potion,
        [MissionTarget.KillWithNurgrimHeroSkill] = "avatar/nurgrim",
        [MissionTarget.DefendWithBjornHeroSkill] = "avatar/bjoern",
        [MissionTarget.KillWithMjolnarHeroSkill] = "avatar/mjolnar",
        [MissionTarget.KillWithPowerStar] = Signs.PowerStar,
        [MissionTarget.KillWithBomb] = Signs.Bomb,
        [MissionTarget.KillWithSplit] = "icon/split-cross",
        [MissionTarget.SplitUsageWhilePowerStar] = Signs.PowerStar,
        [MissionTarget.SplitMaxUsage] = "icon/split-arrows",
        [MissionTarget.KillWithPoisonCloud] = "avatar/voodoo",
    };

    static readonly Dictionary<Hero.HeroIds, string> HeroSprites = new()
    {
        [Hero.HeroIds.Vikings_Nurgrim] = "nurgrim",
        [Hero.HeroIds.Vikings_Mjolnar] = "mjolnar",
        [Hero.HeroIds.Vikings_Bjoern] = "bjoern",
        [Hero.HeroIds.Vikings_Voodoo] = "voodoo",
        [Hero.HeroIds.Vikings_Teleporter] = "teleporter",
        [Hero.HeroIds.Vikings_TerrorGoat] = "terror-goat",
    };

    static readonly Dictionary<SinglePlayerLeagueType, string> SinglePlayerLeagueTypeSprites = new()
    {
        [SinglePlayerLeagueType.MissionGoldenGoat] = "contest/GoldenGoat",
        [SinglePlayerLeagueType.MissionGoldRush] = "contest/GoldRush",
        [SinglePlayerLeagueType.MissionKillerKing] = "contest/KillerKing",
        [SinglePlayerLeagueType.MissionCampRace] = "contest/CampRace",
        [SinglePlayerLeagueType.MissionLastManStanding] = "contest/LastManStanding",
        [SinglePlayerLeagueType.KillWithDragon] = "icon/spiked-dragon-head",
        [SinglePlayerLeagueType.KillWithBomb] = Signs.Bomb,
        [SinglePlayerLeagueType.KillWithTerrorGoat] = "icon/goat",
        [SinglePlayerLeagueType.KillWithRangeAttack] = Signs.Arrows,
        [SinglePlayerLeagueType.Kills] = Signs.BeatenArmy,
    };

    /// <summary>The card colours of the league's teams, in the order of their ids.</summary>
    static readonly string[] LeagueFrames = ["blue", "green", "purple", "orange"];

    static readonly Dictionary<string, string> TutorialMissionSprites = new()
    {
        ["2"] = "icon/run",
        ["3"] = Signs.Battle,
        ["7"] = "contest/KillerKing",
        ["11"] = Signs.Treasure,
    };

    /// <summary>The colours of a card's health bar, each with the lowest percentage at which it is used.</summary>
    static readonly (int Percent, string Bar)[] HealthbarSprites = [(0, "bar/red"), (30, "bar/yellow"), (60, "bar/green")];

    /// <summary>The number of rings, one for each prestige level from 0. Higher levels use the last ring.</summary>
    const int PrestigeSprites = 5;

    /// <summary>The levels at which the plate changes.</summary>
    static readonly int[] LevelFrames = [1, 10, 20, 30, 40];

    public static SpritePool Instance { get; } = new();

    /// <summary>Goals that count how often a skill is used get that skill's icon, unless they have their own picture.</summary>
    SpritePool()
    {
        foreach (var kind in SkillKind.All)
            if (kind.Goal is { } goal)
                MissionSprites.TryAdd(goal, kind.Sign);
    }

    public Picture? GetCurrencySprite(RewardType type) => Find(CurrencySprites.GetValueOrDefault(type));

    /// <summary>The same picture for a window, where it is much larger.</summary>
    public Picture? GetCurrencySign(RewardType type) =>
        Pictures.TryFind(Signs.Large(CurrencySprites.GetValueOrDefault(type, ""))) ?? GetCurrencySprite(type);

    /// <summary>The background of a card with a currency.</summary>
    public Picture? GetCurrencyCardSprite(RewardType type) => Find(CurrencySprites.ContainsKey(type) ? $"card/{type.ToString().ToLowerInvariant()}" : null);

    public Picture? GetActiveSkillSprite(ActiveSkillType type) => Find(SkillKind.Of(type)?.Sign);

    /// <summary>The emblem of a contest.</summary>
    public Picture? GetLiveMissionSprite(LiveMissionType type) => type == LiveMissionType.None ? null : Pictures.Find($"contest/{type}");

    /// <summary>The picture of a potion with this effect.</summary>
    public Picture? GetPotionSprite(BuffEffect.BuffEffectType type) =>
        BuffController.Instance?.GetListOfBuffs().FirstOrDefault(buff => buff.EffectType == type)?.Icon;

    /// <summary>The background of a skill card, whose colour depends on the skill.</summary>
    public Picture? GetSkillCardBackgroundSprite(ActiveSkillType type) => SkillKind.Of(type) is { } kind ? Pictures.Find($"card/{kind.Color}") : null;

    /// <summary>The frame of a card with this many stars.</summary>
    public Picture? GetSkillCardSlotBackgroundSprite(int stars) => FindByStars("card-frame", stars);
    public Picture? GetSkillCardSlotInGameBackgroundSprites() => Find("card-ring/back");
    public Picture? GetSkillCardSlotInGameFrameSprites(int stars) => FindByStars("card-ring", stars);
    public Picture? GetSkillCardAmountBackgroundSprite() => Find("badge/blue");
    public Picture? GetSkillCardHealthbarBackgroundSprite(int stars) => FindByStars("card-health", stars);

    public Picture? GetSkillCardHealthbarSprite(int percent) =>
        Find(Array.FindLast(HealthbarSprites, bar => bar.Percent <= percent).Bar);

    /// <summary>The picture for what a goal counts, such as kills.</summary>
    public Picture? GetMissionSprite(MissionTarget target) => Find(MissionSprites.GetValueOrDefault(target));

    /// <summary>The icon of a goal in the tutorial; null if the goal has none.</summary>
    public Picture? GetTutorialMissionSprite(string missionId) => Find(TutorialMissionSprites.GetValueOrDefault(missionId));

    /// <summary>A hero's portrait.</summary>
    public Picture? GetHeroSprite(Hero.HeroIds hero) => HeroSprites.TryGetValue(hero, out var name) ? Pictures.Find($"portrait/{name}") : null;

    /// <summary>A hero's avatar, without a frame.</summary>
    public Picture? GetHeroAvatar(Hero.HeroIds hero) => HeroSprites.TryGetValue(hero, out var name) ? Pictures.Find($"avatar/{name}") : null;

    /// <summary>A hero as a large figure.</summary>
    public Picture? GetHeroFigure(Hero.HeroIds hero) => HeroSprites.TryGetValue(hero, out var name) ? Pictures.Find($"cast/{name}") : null;

    /// <summary>The picture for what a single-player league counts, such as kills.</summary>
    public Picture? GetSinglePlayerLeagueIconSprite(SinglePlayerLeagueType type) => Find(SinglePlayerLeagueTypeSprites.GetValueOrDefault(type));

    /// <summary>The banner of a team, or of a league.</summary>
    public Picture GetLeagueHeadSprite(LeagueTeam team) => Pictures.TryFind($"league/{team.TeamId}") ?? Pictures.Find(Signs.League);

    /// <summary>The card of a team, in its colour.</summary>
    public Picture? GetLeagueFrameSprite(LeagueTeam team) => Find("card/" + LeagueFrames[Math.Abs(team.TeamId - 1) % LeagueFrames.Length]);

    public LevelSprite GetPrestigeLevelSprite(int prestigeLevel, int playerLevel)
    {
        if (prestigeLevel < 0)
            return default;
        var isBeyond = prestigeLevel >= PrestigeSprites;
        var frame = isBeyond ? LevelFrames[^1] : Math.Max(LevelFrames[0], Array.FindLast(LevelFrames, level => level <= playerLevel));
        return new(Pictures.Find($"prestige/{Math.Min(prestigeLevel, PrestigeSprites - 1)}"), Pictures.Find($"level-plate/{frame}"));
    }

    static Picture? FindByStars(string family, int stars) => stars is >= 1 and <= MostStars ? Pictures.Find($"{family}/{stars}") : null;

    static Picture? Find(string? name) => name == null ? null : Pictures.Find(name);
}
