using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A nation that the player can lead, with its heroes.</summary>
public sealed class Nation
{
    const int FirstLevelWithHeroes = 4;
    const string HeroesKey = "Heroes";

    /// <summary>Raised with the hero who now leads the army, or null if there is none.</summary>
    public static Signal<Hero?> OnCurrentHeroChanged { get; } = new();

    public int NationID { get; private init; }
    [Unused] public string NationName { get; private init; } = "";
    public Enums.NationType NationType { get; private init; }

    /// <summary>The nation's heroes by id, in the order of the nations table.</summary>
    public OrderedDictionary<int, Hero> Heroes { get; } = [];
    public HeroTimer HeroTimer { get; } = new();

    /// <summary>Reads a nation from the nations table.</summary>
    public static Nation ParseNation(JsonNode? row)
    {
        var nation = new Nation
        {
            NationID = row.Int("ID"),
            NationName = row.Text("Name"),
            NationType = Enum.Parse<Enums.NationType>(row.Text("Type", nameof(Enums.NationType.None))),
        };
        foreach (var hero in (row.List("Heros") ?? []).Select(Hero.ParseHero))
            nation.Heroes.Add(hero.Id, hero);
        return nation;
    }

    public Hero? GetHeroByID(int id) => Heroes.GetValueOrDefault(id);

    /// <summary>The hero who leads the army; null if there is none, or while he isn't available to players.</summary>
    public Hero? GetCurrentHero() => ChosenHero is { } hero && IsOffered(hero) ? hero : null;

    /// <summary>The hero whom the player has made the leader, even while he isn't available; null once his time is up.</summary>
    public Hero? ChosenHero { get; private set; }

    /// <summary>Whether any hero was bought for real money. Such a hero may lead at any level.</summary>
    public bool HasBoughtHero => Heroes.Values.Any(hero => hero.IapUnlocked);

    /// <summary>Sets the hero who leads the army; null for no hero.</summary>
    public void SetCurrentHero(Hero? hero)
    {
        ChosenHero = hero;
        if (hero != null)
            HeroTimer.Restart();
        OnCurrentHeroChanged.Raise(hero);
        if (OneSignalController.Instance is { IsOneSignalInit: true } notifications)
        {
            notifications.DeleteTag("ActiveHero");
            notifications.SendTag("ActiveHero", hero?.NameKey ?? "0");
        }
    }

    /// <summary>Unlocks the heroes and skills for a player's level.</summary>
    public void Unlock(int level)
    {
        if (level < FirstLevelWithHeroes)
            return;
        foreach (var hero in Heroes.Values.Where(hero => IsOffered(hero) && hero.UnlockLevel <= level))
        {
            hero.UnlockHero(wasIAB: false);
            hero.UnlockSkill(level, true);
        }
    }

    public void UnlockHeroSkills(int level)
    {
        foreach (var hero in Heroes.Values.Where(hero => hero.UnlockLevel <= level))
            hero.UnlockSkill(level, true);
    }

    public bool HasAnyHeroUnlockedSkill(int skillId) => Heroes.Values.Any(hero => hero.HasUnlockedSkill(skillId));

    /// <summary>Whether the hero is available to players.</summary>
    public static bool IsOffered(Hero hero) => hero.Id != (int)Hero.HeroIds.Vikings_TerrorGoat || Balancing.Instance.IsNewHeroesEnabled;

    /// <summary>The available heroes, by unlock level.</summary>
    public List<Hero> GetOfferedHeroes() => [.. Heroes.Values.Where(IsOffered).OrderBy(hero => hero.UnlockLevel)];

    /// <summary>The next hero by unlock level, wrapping around from the last to the first.</summary>
    public Hero? GetNextHeroInList(Hero? hero) => GetNeighbour(hero, 1);

    /// <summary>The previous hero by unlock level, wrapping around from the first to the last.</summary>
    public Hero? GetPreviousHeroInList(Hero? hero) => GetNeighbour(hero, -1);

    Hero? GetNeighbour(Hero? hero, int offset)
    {
        var offered = GetOfferedHeroes();
        var place = offered.FindIndex(other => other.Id == hero?.Id);
        return place < 0 ? hero : offered[(place + offset + offered.Count) % offered.Count];
    }

    public void LoadNation(JsonObject record)
    {
        ChosenHero = null;
        JsonObject? timer = null;
        foreach (var hero in Heroes.Values)
        {
            var saved = record.Object(HeroesKey).Object($"{hero.Id}");
            hero.LoadHero(saved);
            if (saved.Object(Hero.LeadsKey) is { } leads && (timer == null || leads.Long(HeroTimer.StartKey) > timer.Long(HeroTimer.StartKey)))
                (ChosenHero, timer) = (hero, leads);
        }
        HeroTimer.Deserialize(timer);
        Unlock(Level.LevelOfAllRounds);
    }

    public JsonObject SaveNation() => new()
    {
        [HeroesKey] = new JsonObject(Heroes.Values.Select(
            hero => KeyValuePair.Create($"{hero.Id}", (JsonNode?)hero.SaveHero(hero == ChosenHero ? HeroTimer : null)))),
    };
}
