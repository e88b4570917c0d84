using System.Text.Json.Nodes;

namespace Skirmora.Heroes;

/// <summary>A hero who can lead the player's army.</summary>
public sealed class Hero
{
    /// <summary>The ids of the heroes. The hundreds digit is the nation's number.</summary>
    public enum HeroIds
    {
        None = -1,
        Vikings_Nurgrim = 100,
        Vikings_Mjolnar,
        Vikings_Bjoern,
        Vikings_Voodoo,
        Vikings_Teleporter,
        Vikings_TerrorGoat,
    }

    /// <summary>In a saved hero, how long he leads the army. If several do, because an older version didn't know one of them, the last one counts.</summary>
    public const string LeadsKey = "Leads";

    /// <summary>A level that is high enough for all skills.</summary>
    const int LevelOfAllSkills = 99;

    /// <summary>The player's reward for a new level that doesn't unlock a skill of the leading hero.</summary>
    public static readonly Reward GiftForLevel = new(RewardType.Rubies, 2);

    /// <summary>The skills by id, in the order of the nations table.</summary>
    readonly OrderedDictionary<int, HeroSkill> heroSkills = [];

    HeroSounds.HeroSoundSet? sounds;
    int activeSkillDataId;

    /// <summary>Raised with a hero who was unlocked or bought, or has learnt a skill.</summary>
    public static Signal<Hero> OnHeroValuesChanged { get; } = new();

    public int Id { get; private init; }

    /// <summary>The text key of the hero's name.</summary>
    public string NameKey { get; private init; } = "";

    /// <summary>The prefix of the names of the hero's pictures.</summary>
    public string Icon { get; private init; } = "";

    /// <summary>The player level that unlocks the hero.</summary>
    public int UnlockLevel { get; private init; }

    /// <summary>The price in gold.</summary>
    public int Price { get; private init; }
    public LockState LockState { get; private set; }
    public Ownership Ownership { get; private set; }

    /// <summary>Whether the hero was bought for money.</summary>
    public bool IapUnlocked { get; private set; }

    /// <summary>Reads a hero from the nations table.</summary>
    public static Hero ParseHero(JsonNode? row)
    {
        var hero = Read(row);
        hero.sounds = HeroSounds.GetHeroSoundSet(hero.Id);
        foreach (var id in row.List("HeroSkills") ?? [])
            if (HeroSkillController.Instance?.GetSkillByID(id.AsInt())?.CloneSkill(hero.Id) is { } skill)
                hero.heroSkills.Add(skill.ID, skill);
        return hero;
    }

    static Hero Read(JsonNode? row) => new()
    {
        Id = row.Int("ID"),
        NameKey = row.Text("Name"),
        Icon = row.Text("Icon"),
        UnlockLevel = row.Int("UnlockLevel"),
        Price = row.Int("Price"),
    };

    /// <param name="leads">For how long he still leads the army; null if he doesn't.</param>
    public JsonObject SaveHero(HeroTimer? leads) => new()
    {
        ["Ownership"] = (int)Ownership,
        ["Locked"] = (int)LockState,
        ["IapUnlocked"] = IapUnlocked,
        ["ActiveSkillDataId"] = activeSkillDataId,
        [LeadsKey] = leads?.Serialize(),
        ["Skills"] = new JsonObject(heroSkills.Values.Select(static skill => KeyValuePair.Create($"{skill.ID}", (JsonNode?)skill.SaveSkill()))),
    };

    public void LoadHero(JsonNode? json)
    {
        Ownership = (Ownership)json.Int("Ownership");
        LockState = (LockState)json.Int("Locked");
        IapUnlocked = json.Bool("IapUnlocked");
        activeSkillDataId = json.Int("ActiveSkillDataId");
        var skills = json.Object("Skills");
        foreach (var skill in heroSkills.Values)
            skill.LoadSkill(skills.Object($"{skill.ID}"));
    }

    /// <param name="wasIAB">Whether the hero was bought for money, which also unlocks all his skills.</param>
    public void UnlockHero(bool wasIAB)
    {
        if (wasIAB)
            UnlockSkill(LevelOfAllSkills, fromLevelup: true);
        Own(wasIAB);
    }

    /// <summary>Gives the hero to the player.</summary>
    public void SetBought() => Own(wasIAB: false);

    void Own(bool wasIAB)
    {
        var before = (Ownership, IapUnlocked);
        (LockState, Ownership, IapUnlocked) = (LockState.Unlocked, Ownership.Owning, IapUnlocked || wasIAB);
        if (before != (Ownership, IapUnlocked))
            OnHeroValuesChanged.Raise(this);
    }

    /// <summary>Unlocks all skills up to this player level.</summary>
    public void UnlockSkill(int level, bool fromLevelup)
    {
        foreach (var skill in heroSkills.Values)
            if (skill.UnlockLevel <= level)
                skill.UnlockSkill(fromLevelup);
    }

    public void FinishSkillUpgrade(int skillId, bool isPermanent)
    {
        GetHeroSkillByID(skillId)?.FinishUpgrade(isPermanent);
        OnHeroValuesChanged.Raise(this);
    }

    public IReadOnlyList<HeroSkill> GetHeroSkills() => heroSkills.Values;

    public IEnumerable<HeroSkill> GetHeroSkillsOfType(Enums.SkillType type) => heroSkills.Values.Where(skill => skill.SkillType == type);

    public HeroSkill? GetHeroSkillByID(int id) => heroSkills.GetValueOrDefault(id);

    /// <summary>The skill that is unlocked at this player level.</summary>
    public HeroSkill? GetHeroSkillByLevel(int level) => heroSkills.Values.FirstOrDefault(skill => skill.UnlockLevel == level);

    /// <summary>Whether the hero has a skill, either rented or permanently.</summary>
    public bool HasUnlockedSkill(int skillId) => GetHeroSkillByID(skillId) is { IsAvailable: true };

    /// <summary>The id of the card with which the hero was summoned; 0 for none.</summary>
    public int GetActiveHeroSkillDataId() => activeSkillDataId;

    public void SetActiveHeroSkillDataId(int skillDataId) => activeSkillDataId = skillDataId;

    // The hero's voice.

    public void PlayHeroSelectedSound() => PlaySound(sounds?.Selected);

    public void PlayHeroEquiptSound() => PlaySound(sounds?.Equipt);

    public void PlayHeroSkillSound() => PlaySound(sounds?.Skill);

    public void PlayHeroLevelUpSound() => PlaySound(sounds?.LevelUp);

    public void PlayHeroMoveOrderSound() => PlaySound(sounds == null ? null : Dice.Effects.Pick(sounds.MoveOrders));

    static void PlaySound(SoundId? sound)
    {
        if (sound is { } known)
            AudioLocator.GetAudio().PlaySound(known);
    }
}
