namespace Skirmora.Heroes;

/// <summary>Manages the heroes' skills: their catalogue, the training, and their effects on an army.</summary>
public sealed partial class HeroSkillController : Component
{
    readonly OrderedDictionary<int, HeroSkill> heroSkills = [];

    /// <summary>The skill that is being trained; null if there is none.</summary>
    HeroSkill? current;

    /// <summary>The skill of the leading hero that the player's new level has unlocked.</summary>
    HeroSkill? unlocked;

    /// <summary>Whether heroes were unlocked at the last check.</summary>
    bool areHeroesOpen;

    /// <summary>Raised once a second while a skill is being trained, with the hero, the skill, the progress from 0 to 1, and the time left.</summary>
    public static Signal<int, int, float, TimeSpan> OnSkillUpgrade { get; } = new();

    /// <summary>Raised with the hero and the skill when he starts to train it.</summary>
    public static Signal<int, int> OnHeroSkillUpgradeStarted { get; } = new();

    /// <summary>Raised with the hero and the skill when he has learnt it by training, or the player has bought it.</summary>
    public static Signal<int, int> OnHeroSkillUpgradeFinished { get; } = new();

    /// <summary>Raised when heroes are unlocked or, by another saved game, locked again. Everything that shows their lock listens to this.</summary>
    public static Signal OnHeroLockChanged { get; } = new();

    public static HeroSkillController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether heroes are unlocked.</summary>
    /// <remarks>They stay unlocked when the player starts over at level 1.</remarks>
    public static bool IsHeroLogicUnlocked() =>
        Level.LevelOfAllRounds >= Balancing.Instance.HeroUnlockLevel || Player.Instance?.CurrentNation?.HasBoughtHero == true;

    /// <summary>The hero who was leading when the player last reached a new level; null if there was none.</summary>
    public static Hero? HeroOfNewLevel
    {
        get => Player.Instance?.GetNationHeroByID(Settings.Int("HeroOfNewLevel"));
        set => Settings.SetInt("HeroOfNewLevel", value?.Id ?? 0);
    }

    /// <summary>The skill that <see cref="HeroOfNewLevel"/> gained when the player last levelled up; null if the player got rubies instead.</summary>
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
        // Everything that can unlock heroes.
        Hear(Level.OnLevelUp, CheckLock);
        Hear(Hero.OnHeroValuesChanged, CheckLock);
        Hear(SaveController.OnSaveGameLoaded, CheckLock);
        Hear(Balancing.OnBalancingUpdated, CheckLock);
    }

    void CheckLock()
    {
        if (areHeroesOpen == IsHeroLogicUnlocked())
            return;
        areHeroesOpen = !areHeroesOpen;
        OnHeroLockChanged.Raise();
    }

    void HandleOnLevelUp(int level)
    {
        var nation = Player.Instance?.CurrentNation;
        unlocked = nation?.GetCurrentHero()?.GetHeroSkillByLevel(level) is { LockState: LockState.Locked } skill ? skill : null;
        nation?.Unlock(level);
    }

    /// <summary>Rewards the player for a new level. Doesn't save, because the code that gave the XP does so afterwards.</summary>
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
        skill.TrainedSince = TimeController.NoLaterThanNow(skill.TrainedSince);
        var left = GetTimeLeftForCurrentUpgrade();
        OnSkillUpgrade.Raise(skill.HeroID, skill.ID, 1 - (float)(left.TotalSeconds / skill.UnlockTime), left);
        // Wait for the end of a battle: its armies don't get new skills, so a skill that lasts for one battle would be wasted.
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

    /// <summary>Makes the hero leave when his time is up, but not during a battle.</summary>
    static void UpdateHeroTimer()
    {
        if (Player.Instance?.CurrentNation is { } nation && TimeController.Instance is not { IsGameRunning: true })
            nation.HeroTimer.UpdateTimer(nation.GetCurrentHero()?.Id ?? -1);
    }

    /// <summary>Takes away the skills that the leading hero had only trained for one battle.</summary>
    public static void EndRentals()
    {
        if (!Rental.HasHadBattle)
            return;
        foreach (var skill in Player.Instance?.CurrentNation?.GetCurrentHero()?.GetHeroSkills() ?? [])
            skill.EndRental();
    }

    // The catalogue.

    public HeroSkill? GetSkillByID(int id) => heroSkills.GetValueOrDefault(id);

    /// <summary>The factors that a hero's learnt skills of this type add to his army.</summary>
    public static ArmyUpgradeEffect GetAvailableHeroUpgradeEffects(Hero? hero, Enums.SkillType type) =>
        Sum(hero?.GetHeroSkillsOfType(type).Where(skill => skill.IsAvailable));

    /// <summary>The factors that all of a hero's skills of this type would add, whether he has learnt them or not.</summary>
    public static ArmyUpgradeEffect GetAllHeroUpgradeEffectsForPotion(Hero? hero, Enums.SkillType type) => Sum(hero?.GetHeroSkillsOfType(type));

    /// <summary>
    /// The factors that a bot's hero adds to its army. He has one skill, because players can train about one skill between two battles.
    /// </summary>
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

    /// <summary>The time until the current training is finished; negative if it is overdue, zero if no skill is being trained.</summary>
    public TimeSpan GetTimeLeftForCurrentUpgrade() => current == null
        ? TimeSpan.Zero
        : current.TrainedSince.AddSeconds(current.UnlockTime) - TimeController.GetServerOrLocalUtcTime();

    /// <summary>Whether the player has looked at all unlocked skills of the leading hero.</summary>
    public static bool AreAllUnlockedHeroSkillsSeen() =>
        Player.Instance?.CurrentNation?.GetCurrentHero()?.GetHeroSkills().Any(skill => skill is { IsNew: true, LockState: LockState.Unlocked }) != true;

    static HeroSkill? Find(int skillId, int heroId) => Player.Instance?.GetNationHeroByID(heroId)?.GetHeroSkillByID(skillId);

    /// <summary>Starts training a skill. The caller has already taken the price.</summary>
    public void StartUpgradeSkillForHero(int skillId, int heroId, DateTime startTime)
    {
        if (Find(skillId, heroId) is not { } skill)
            return;
        current = skill;
        skill.StartUpgrade(startTime);
        OnHeroSkillUpgradeStarted.Raise(heroId, skillId);
    }

    /// <summary>Gives a hero a skill, and ends the training if it was for this skill.</summary>
    public void FinishHeroSkillUpgrade(int skillId, int heroId, bool isPermanent)
    {
        if (current is { } skill && (skill.ID, skill.HeroID) == (skillId, heroId))
            current = null;
        Player.Instance?.GetNationHeroByID(heroId)?.FinishSkillUpgrade(skillId, isPermanent);
        OnHeroSkillUpgradeFinished.Raise(heroId, skillId);
    }

    /// <summary>Continues the training that was loaded with the heroes.</summary>
    public void ContinueTraining(Nation nation)
    {
        current = null;
        var trained = nation.Heroes.Values.SelectMany(static hero => hero.GetHeroSkills()).Where(static skill => skill.SkillState == SkillState.Upgrading);
        foreach (var skill in trained.OrderBy(static skill => skill.TrainedSince).ToArray())
        {
            // An older version has started the later training, because it didn't know the earlier skill. Both are paid for.
            current?.FinishUpgrade(isPermanent: false);
            StartUpgradeSkillForHero(skill.ID, skill.HeroID, skill.TrainedSince);
        }
    }
}
