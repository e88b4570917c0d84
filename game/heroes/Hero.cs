using System.Text.Json.Nodes;

namespace Skirmora.Heroes;

/// <summary>A hero who can lead the player's army.</summary>
/// <remarks>To come: skills.</remarks>
public sealed class Hero
{
    /// <summary>The heroes by their ids; the hundreds are the nation's number.</summary>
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

    int activeSkillDataId;

    public int Id { get; private init; }

    /// <summary>The key of the hero's name among the texts.</summary>
    public string NameKey { get; private init; } = "";

    /// <summary>The start of the names of the hero's pictures.</summary>
    public string Icon { get; private init; } = "";

    /// <summary>The player's level from which the hero is there.</summary>
    public int UnlockLevel { get; private init; }

    /// <summary>In gold.</summary>
    public int Price { get; private init; }
    public LockState LockState { get; private set; }
    public Ownership Ownership { get; private set; }

    /// <summary>Bought for money.</summary>
    public bool IapUnlocked { get; private set; }

    /// <summary>Reads a hero from the nations table.</summary>
    public static Hero ParseHero(JsonNode? row) => new()
    {
        Id = row.Int("ID"),
        NameKey = row.Text("Name"),
        Icon = row.Text("Icon"),
        UnlockLevel = row.Int("UnlockLevel"),
        Price = row.Int("Price"),
        LockState = Enum.Parse<LockState>(row.Text("LockState", nameof(LockState.Locked))),
        Ownership = Enum.Parse<Ownership>(row.Text("Ownership", nameof(Ownership.Open))),
        IapUnlocked = row.Bool("IapUnlock"),
    };

    public JsonObject SaveHero() => new()
    {
        ["ID"] = Id,
        ["Ownership"] = (int)Ownership,
        ["Locked"] = (int)LockState,
        ["IapUnlocked"] = IapUnlocked,
        ["ActiveSkillDataId"] = activeSkillDataId,
        ["Skills"] = new JsonArray(),
    };

    public void LoadHero(JsonNode? json)
    {
        Ownership = (Ownership)json.Int("Ownership");
        LockState = (LockState)json.Int("Locked");
        IapUnlocked = json.Bool("IapUnlocked");
        activeSkillDataId = json.Int("ActiveSkillDataId");
    }

    /// <param name="init">The hero isn't announced.</param>
    /// <param name="wasIAB">The hero was bought for money.</param>
    public void UnlockHero(bool init, bool wasIAB)
    {
        LockState = LockState.Unlocked;
        Ownership = Ownership.Owning;
        IapUnlocked |= wasIAB;
    }

    /// <summary>Unlocks the skills up to a level of the player.</summary>
    public void UnlockSkill(int level, bool fromLevelup)
    {
    }

    /// <summary>Whether the hero can use a skill, rented or for good.</summary>
    public bool HasUnlockedSkill(int skillId) => false;

    /// <summary>The card with which the hero was summoned; 0 for none.</summary>
    public int GetActiveHeroSkillDataId() => activeSkillDataId;

    public void SetActiveHeroSkillDataId(int skillDataId) => activeSkillDataId = skillDataId;
}
