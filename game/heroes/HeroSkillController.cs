using System.Text.Json.Nodes;

namespace Skirmora.Heroes;

/// <summary>The skills of heroes: the catalogue, the skill that is being trained, and their effects on an army.</summary>
public sealed partial class HeroSkillController : Component
{
    const string SaveKey = "HeroSkillUpgrade";

    readonly OrderedDictionary<int, HeroSkill> heroSkills = [];

    /// <summary>The skill that is being trained.</summary>
    HeroSkill? current;
    DateTime upgradeStartTime;

    /// <summary>The leading hero's skill that the player's level has just unlocked.</summary>
    HeroSkill? unlocked;

    /// <summary>Raised every second with the hero and the skill that is being trained, the progress from 0 to 1, and the time left.</summary>
    public static Signal<int, int, float, TimeSpan> OnSkillUpgrade { get; } = new();

    /// <summary>Raised with the hero and the skill.</summary>
    public static Signal<int, int> OnHeroSkillUpgradeStarted { get; } = new();

    /// <summary>Raised with the hero and the skill that he has from now on, trained or bought.</summary>
    public static Signal<int, int> OnHeroSkillUpgradeFinished { get; } = new();

    public static HeroSkillController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether the player may have heroes at all.</summary>
    /// <remarks>A player who starts over at level 1 keeps them.</remarks>
    public static bool IsHeroLogicUnlocked() =>
        Level.LevelOfAllRounds >= Balancing.Instance.HeroUnlockLevel || Player.Instance?.CurrentNation?.HasBoughtHero == true;

    /// <summary>The hero who led when the player last reached a new level, and so got its benefits; null if there was none.</summary>
    public static Hero? HeroOfNewLevel
    {
        get => Player.Instance?.GetNationHeroByID(Settings.Int("HeroOfNewLevel"));
        set => Settings.SetInt("HeroOfNewLevel", value?.Id ?? 0);
    }

    /// <summary>The skill of that hero that the level unlocked; null if it brought rubies instead.</summary>
    public static HeroSkill? SkillOfNewLevel
    {
        get => HeroOfNewLevel?.GetHeroSkillByID(Settings.Int("SkillOfNewLevel"));
        set => Settings.SetInt("SkillOfNewLevel", value?.ID ?? 0);
    }

    protected override void Created()
    {
        Instance = this;
        foreach (var skill in (Content.ReadJson("data/hero-skills.json").List("HeroSkills") ?? []).Select(HeroSkill.ParseSkill))
            heroSkills.Add(skill.ID, skill);
    }

    protected override void Activated()
    {
        Hear(Level.OnLevelUp, HandleOnLevelUp);
        Hear(Level.OnProgressChanged, HandleOnProgressChanged);
        Hear(TimeController.OnTickAction, HandleOnTick);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(GameController.OnMatchEnded, EndRentals);
    }

    void HandleOnLevelUp(int level)
    {
        var nation = Player.Instance?.CurrentNation;
        unlocked = nation?.GetCurrentHero()?.GetHeroSkillByLevel(Level.PlayerLevel) is { LockState: LockState.Locked } skill ? skill : null;
        nation?.Unlock(Level.PlayerLevel);
    }

    /// <summary>Whoever gave the XP saves them together with the gift.</summary>
    void HandleOnProgressChanged(float progress, int levelUps)
    {
        if (levelUps == 0)
            return;
        (HeroOfNewLevel, SkillOfNewLevel) = (Player.Instance?.CurrentNation?.GetCurrentHero(), unlocked);
        if (HeroOfNewLevel != null && unlocked == null)
            Player.Instance?.AddReward(Hero.GiftForLevel);
    }

    void HandleOnTick()
    {
        if (current is { } skill && TimeController.IsTimeKnown)
            Train(skill);
        if (MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen })
            UpdateHeroTimer();
    }

    void Train(HeroSkill skill)
    {
        upgradeStartTime = TimeController.NoLaterThanNow(upgradeStartTime);
        var left = GetTimeLeftForCurrentUpgrade();
        OnSkillUpgrade.Raise(skill.HeroID, skill.ID, 1 - (float)(left.TotalSeconds / skill.UnlockTime), left);
        // An army keeps the skills that it entered with, so anything trained for one battle starts after this one.
        if (left > TimeSpan.Zero || GameController.Instance is { CurrentMatch: not GameController.MatchState.None })
            return;
        FinishHeroSkillUpgrade(skill.ID, skill.HeroID, isPermanent: false);
        SaveController.Instance?.Save();
    }

    static void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (screen is GameScreen.MainScreen or GameScreen.Hero or GameScreen.TreasureChamber)
            UpdateHeroTimer();
    }

    /// <summary>A hero only leaves while the player is in the menu.</summary>
    static void UpdateHeroTimer()
    {
        if (Player.Instance?.CurrentNation is { } nation && TimeController.Instance is not { IsGameRunning: true })
            nation.HeroTimer.UpdateTimer(nation.GetCurrentHero()?.Id ?? -1);
    }

    /// <summary>Ends the skills that the leading hero trained for one battle.</summary>
    public static void EndRentals()
    {
        if (!Rental.HasHadBattle)
            return;
        foreach (var skill in Player.Instance?.CurrentNation?.GetCurrentHero()?.GetHeroSkills() ?? [])
            skill.EndRental();
    }

    // The catalogue.

    public HeroSkill? GetSkillByID(int id) => heroSkills.GetValueOrDefault(id);

    /// <summary>The factors that the hero's skills of this type add to his army, as far as he has them.</summary>
    public static ArmyUpgradeEffect GetAvailableHeroUpgradeEffects(Hero? hero, Enums.SkillType type) =>
        Sum(hero?.GetHeroSkillsOfType(type).Where(skill => skill.IsAvailable));

    /// <summary>The same for a hero with all his skills.</summary>
    public static ArmyUpgradeEffect GetAllHeroUpgradeEffectsForPotion(Hero? hero, Enums.SkillType type) => Sum(hero?.GetHeroSkillsOfType(type));

    /// <summary>The factors that a bot's hero adds to its army at that level: one skill, because a player can train one from battle to battle.</summary>
    public static ArmyUpgradeEffect GetHeroUpgradeEffectsForAi(int heroId, int level) =>
        Sum(Player.Instance?.GetNationHeroByID(heroId)?.GetHeroSkillsOfType(Enums.SkillType.Passive).Where(skill => skill.UnlockLevel <= level).Take(1));

    static ArmyUpgradeEffect Sum(IEnumerable<HeroSkill>? skills)
    {
        var sum = new ArmyUpgradeEffect();
        foreach (var skill in skills ?? [])
            sum.Add(skill.GetHeroSkillEffects());
        return sum;
    }

    // The skill that is being trained.

    public bool IsUpgradingSkill() => current != null;

    public bool CanDoSkillUpgrade() => current == null;

    public HeroSkill? GetCurrentUpgradingSkill() => current;

    /// <summary>Zero if nothing is being trained, negative once the training is due.</summary>
    public TimeSpan GetTimeLeftForCurrentUpgrade() => current == null
        ? TimeSpan.Zero
        : upgradeStartTime.AddSeconds(current.UnlockTime) - TimeController.GetServerOrLocalUtcTime();

    /// <summary>Whether the player has looked at all unlocked skills of the leading hero.</summary>
    public static bool AreAllUnlockedHeroSkillsSeen() =>
        Player.Instance?.CurrentNation?.GetCurrentHero()?.GetHeroSkills().Any(skill => skill is { IsNew: true, LockState: LockState.Unlocked }) != true;

    static HeroSkill? Find(int skillId, int heroId) => Player.Instance?.GetNationHeroByID(heroId)?.GetHeroSkillByID(skillId);

    /// <summary>Starts a hero's training. The caller has already taken the price.</summary>
    public void StartUpgradeSkillForHero(int skillId, int heroId, DateTime startTime)
    {
        if (Find(skillId, heroId) is not { } skill)
            return;
        (current, upgradeStartTime) = (skill, startTime);
        skill.StartUpgrade();
        OnHeroSkillUpgradeStarted.Raise(heroId, skillId);
    }

    /// <summary>Gives a hero a skill. That ends its own training, but no other.</summary>
    public void FinishHeroSkillUpgrade(int skillId, int heroId, bool isPermanent)
    {
        if (current is { } skill && (skill.ID, skill.HeroID) == (skillId, heroId))
            current = null;
        Player.Instance?.GetNationHeroByID(heroId)?.FinishSkillUpgrade(skillId, isPermanent);
        OnHeroSkillUpgradeFinished.Raise(heroId, skillId);
    }

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new()
    {
        ["HeroId"] = current?.HeroID ?? -1,
        ["SkillId"] = current?.ID ?? -1,
        ["StartTime"] = current == null ? -1 : new DateTimeOffset(upgradeStartTime, TimeSpan.Zero).ToUnixTimeSeconds(),
    });

    /// <summary>The heroes are already loaded. A training that is due by now is finished within a second.</summary>
    public void LoadValues(JsonObject? record)
    {
        current = null;
        SavedRecord.Load(record, SaveKey, Load);
    }

    void Load(JsonObject record)
    {
        if (record.Long("StartTime", -1) is > 0 and <= uint.MaxValue and var start)
            StartUpgradeSkillForHero(record.Int("SkillId"), record.Int("HeroId"), DateTime.UnixEpoch.AddSeconds(start));
    }
}
