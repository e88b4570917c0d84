using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's statistics from ranked matches, which don't include training and the tutorial.</summary>
public sealed partial class PlayerStats : Component
{
    const string SaveKey = "PlayerStats";

    // How much the player has used heroes (in seconds), skills (in matches) and potions, each in the order of first use.
    readonly OrderedDictionary<int, uint> heroUsageTimes = [];
    readonly OrderedDictionary<ActiveSkillType, uint> skillUsages = [];
    readonly OrderedDictionary<BuffEffect.BuffEffectType, uint> buffEffectUsages = [];

    public static PlayerStats? Instance { get => field.OrNone(); private set; }

    public uint BattleCount { get; private set; }
    public uint EnemiesAnnihilated { get; private set; }
    public uint OwnArmyAnnihilated { get; private set; }
    public uint TreasuresConquered { get; private set; }
    public uint LiveMissionsPlayed { get; private set; }
    public uint LiveMissionsWon { get; private set; }
    public uint TotalPlaytimeInSeconds { get; private set; }
    public uint SkillCardsConquered { get; private set; }
    public uint PowerupsConquered { get; private set; }

    /// <summary>In world units, which count as metres.</summary>
    public uint TotalDistanceWalked { get; private set; }

    /// <summary>Only includes a match's gold once the match's result is known.</summary>
    public uint TotalCollectedGold { get; set; }

    public uint BurnedCalories => (uint)(Balancing.Instance.KcalBurnedPerHour * (TotalPlaytimeInSeconds / 3600.0));

    /// <summary>Whether a hero has ever led the army in a match, even if he has left since.</summary>
    public bool HasHadHero => heroUsageTimes.Count > 0;

    public ActiveSkillType FavoriteActiveSkill => MostUsed(skillUsages);

    public BuffEffect.BuffEffectType FavoriteBuffEffectType => MostUsed(buffEffectUsages);

    protected override void Created() => Instance = this;

    public uint GetScore(PlayerStatsType type) => type switch
    {
        PlayerStatsType.EnemiesAnnihilated => EnemiesAnnihilated,
        PlayerStatsType.OwnArmyAnnihilated => OwnArmyAnnihilated,
        PlayerStatsType.LiveMissionsPlayed => LiveMissionsPlayed,
        PlayerStatsType.LiveMissionsWon => LiveMissionsWon,
        PlayerStatsType.SkillCardsConquered => SkillCardsConquered,
        PlayerStatsType.TotalCollectedGold => TotalCollectedGold,
        PlayerStatsType.TotalDistance => TotalDistanceWalked,
        PlayerStatsType.BurnedCalories => BurnedCalories,
        _ => 0,
    };

    /// <summary>The key with the highest usage; the first one if there is a tie.</summary>
    static T MostUsed<T>(OrderedDictionary<T, uint> usages) where T : struct => usages.DefaultIfEmpty().MaxBy(usage => usage.Value).Key;

    /// <summary>How much each hero of the current nation was played, starting with the most played one.</summary>
    public List<HeroUsage> GetHeroTimeUsageList()
    {
        var total = Math.Max(1, heroUsageTimes.Values.Sum(time => (float)time));
        var usages = heroUsageTimes.Select(time => new HeroUsage(time.Key, time.Value / total));
        var unplayed = Player.Instance?.CurrentNation?.Heroes.Keys.Except(heroUsageTimes.Keys) ?? [];
        return [.. usages.OrderByDescending(usage => usage.Percentage), .. unplayed.Select(id => new HeroUsage(id, 0))];
    }

    static bool IsMatchRunning => GameController.Instance is { IsRankedMatchRunning: true };

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new()
    {
        // The current match, in case the program is closed before its end. The totals don't include it yet.
        ["SecondsOfMatch"] = IsMatchRunning ? SecondsOfMatch : 0,
        ["DistanceOfMatch"] = IsMatchRunning ? (uint)matchWalkDistance : 0,
        ["BattleCount"] = BattleCount,
        ["EnemiesAnnihilated"] = EnemiesAnnihilated,
        ["OwnArmyAnnihilated"] = OwnArmyAnnihilated,
        ["TreasuresConquered"] = TreasuresConquered,
        ["LiveMissionsPlayed"] = LiveMissionsPlayed,
        ["LiveMissionsWon"] = LiveMissionsWon,
        ["TotalPlaytimeInSeconds"] = TotalPlaytimeInSeconds,
        ["SkillCardsConquered"] = SkillCardsConquered,
        ["PowerupsConquered"] = PowerupsConquered,
        ["TotalDistanceWalked"] = TotalDistanceWalked,
        ["TotalCollectedGold"] = TotalCollectedGold,
        // The key says minutes, but the time is in seconds.
        ["HeroUsageTimes"] = Save(heroUsageTimes, "HeroId", "Minutes", id => id),
        ["SkillUsages"] = Save(skillUsages, "ActiveSkillType", "Usages", type => (int)type),
        ["BuffEffectUsages"] = Save(buffEffectUsages, "BuffEffectType", "Usages", type => (int)type),
    });

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, SaveKey, Take);

    void Take(JsonObject record)
    {
        BattleCount = Count(record, "BattleCount");
        EnemiesAnnihilated = Count(record, "EnemiesAnnihilated");
        OwnArmyAnnihilated = Count(record, "OwnArmyAnnihilated");
        TreasuresConquered = Count(record, "TreasuresConquered");
        LiveMissionsPlayed = Count(record, "LiveMissionsPlayed");
        LiveMissionsWon = Count(record, "LiveMissionsWon");
        TotalPlaytimeInSeconds = Count(record, "TotalPlaytimeInSeconds");
        SkillCardsConquered = Count(record, "SkillCardsConquered");
        PowerupsConquered = Count(record, "PowerupsConquered");
        TotalDistanceWalked = Count(record, "TotalDistanceWalked");
        TotalCollectedGold = Count(record, "TotalCollectedGold");
        Load(heroUsageTimes, record.List("HeroUsageTimes"), "HeroId", "Minutes", id => id);
        Load(skillUsages, record.List("SkillUsages"), "ActiveSkillType", "Usages", id => (ActiveSkillType)id);
        Load(buffEffectUsages, record.List("BuffEffectUsages"), "BuffEffectType", "Usages", id => (BuffEffect.BuffEffectType)id);
        if (!IsMatchRunning && Count(record, "SecondsOfMatch") is > 0 and var seconds)
            CountMatch(seconds, Count(record, "DistanceOfMatch"));
    }

    static uint Count(JsonNode? json, string key) => (uint)Math.Clamp(json.Long(key), 0, uint.MaxValue);

    static JsonArray Save<T>(OrderedDictionary<T, uint> usages, string idKey, string countKey, Func<T, int> toId) where T : notnull =>
        [.. usages.Select(usage => new JsonObject { [idKey] = toId(usage.Key), [countKey] = usage.Value })];

    static void Load<T>(OrderedDictionary<T, uint> usages, JsonArray? saved, string idKey, string countKey, Func<int, T> toKey)
        where T : notnull
    {
        if (saved == null)
            return;
        usages.Clear();
        foreach (var usage in saved)
            if (usage.Int(idKey, -1) is not -1 and var id)
                usages[toKey(id)] = Count(usage, countKey);
    }
}
