using System.Text.Json.Nodes;

namespace Skirmora;

// What the player collects in a match, and what that is worth.
public sealed partial class GameController
{
    ArmyUpgradeEffect armyUpgradeEffects = new(basic: true);

    /// <summary>What the player has won on the map, as quests count it.</summary>
    readonly Dictionary<MissionTarget, int> conquests = [];

    /// <summary>Played without other people, where everything counts half.</summary>
    bool isOffline;

    /// <summary>The match was played without other people.</summary>
    public bool IsOffline => isOffline;

    /// <summary>The match still has to be turned into XP.</summary>
    bool isUnpaid;

    /// <summary>The player has stayed to the end of the round, so that the place in the table counts.</summary>
    bool isFinished;

    /// <summary>Raised with the player's points and where the last ones came from.</summary>
    public static Signal<uint, LeaderboardController.PointIncreaseSource> OnGamePointsChanged { get; } = new();

    public uint GamePoints
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnGamePointsChanged.Raise(value, LeaderboardController.Instance?.LastPointIncreaseSource ?? default);
        }
    }

    /// <summary>The player's place in the score table, from 1; 0 if it isn't known.</summary>
    public int CurrentRank { get; private set; } = 1;

    /// <summary>The player has won the round that is over.</summary>
    public bool HasWon => isFinished && CurrentRank == 1;

    public int GoldCollectedInSession { get; set; }
    public int BonusGoldCollectedInSession { get; set; }
    public int XpGetSession { get; set; }
    public int BonusXpGetSession { get; set; }

    /// <summary>Soldiers from camps who haven't been turned into XP.</summary>
    public int BoidsCollectedInSession { get; private set; }

    public int Kills { get; private set; }
    public int Deaths { get; private set; }
    public int ConqueredBuffs => conquests.GetValueOrDefault(MissionTarget.PowerUp);
    public int ConqueredCamps => conquests.GetValueOrDefault(MissionTarget.Camp);
    public int ConqueredRunestone => conquests.GetValueOrDefault(MissionTarget.RuneStone);
    public int ConqueredTreasures => conquests.GetValueOrDefault(MissionTarget.Treasure);

    static Balancing Tuning => Balancing.Instance;

    void ResetCounters()
    {
        isOffline = Multiplayer.Client.IsOffline;
        isUnpaid = isFinished = false;
        GamePoints = 0;
        CurrentRank = 1;
        (GoldCollectedInSession, BonusGoldCollectedInSession, BoidsCollectedInSession) = (0, 0, 0);
        (XpGetSession, BonusXpGetSession, Kills, Deaths) = (0, 0, 0, 0);
        conquests.Clear();
        if (UpgradeController.Instance is { } forge)
            armyUpgradeEffects = forge.GetActiveArmyUpgradEffects();
    }

    void HandleOnSwarmUpgradesChanged(int playerId)
    {
        if (playerId == Multiplayer.Client.LocalPlayer.Actor && SwarmGroupController.Instance is { } army)
            armyUpgradeEffects = army.SwarmUpgrades;
    }

    void HandleOnObjectSuccessfulConquered(int conquerorId, ConquerType type, Vector3 position, int viewId)
    {
        if (conquerorId == Multiplayer.Client.LocalPlayer.Actor)
            conquests[Conquest.Of(type).Goal] = conquests.GetValueOrDefault(Conquest.Of(type).Goal) + 1;
    }

    public void SetPlayerRank(int rank) => CurrentRank = rank;
    public void RegisterKill() => Kills++;
    public void RegisterDeath() => Deaths++;

    /// <summary>Counts gold that was found, and returns it with its bonus.</summary>
    public int RegisterCollectedGold(int amount)
    {
        var bonus = GetBonusGoldAmount(amount);
        GoldCollectedInSession += amount;
        BonusGoldCollectedInSession += bonus;
        return amount + bonus;
    }

    public int GetBonusGoldAmount(int ernedGold)
    {
        var potions = BuffController.Instance;
        return GetBonus(ernedGold, armyUpgradeEffects.Gold, potions?.GoldModifier ?? 1, potions?.GetConstantGoldBoost() ?? 0);
    }

    public int CalcAndGiveBonusXp(int ernedXp)
    {
        var potions = BuffController.Instance;
        return GetBonus(ernedXp, armyUpgradeEffects.Xp, potions?.XpModifier ?? 1, potions?.GetConstantXPBoost() ?? 0);
    }

    static int GetBonus(int amount, float armyFactor, float potionFactor, float boost) =>
        (int)MathF.Ceiling(amount * (armyFactor - 1 + (potionFactor - 1) + boost));

    /// <summary>Counts XP that were earned in the match.</summary>
    public void RegisterAndGiveXpGain(int amount)
    {
        if (!MatchRules.Now.IsRanked)
            return;
        if (isOffline)
            amount = Reduce(amount, Tuning.XpOfflineCollectFactor);
        XpGetSession += amount;
        BonusXpGetSession += CalcAndGiveBonusXp(amount);
    }

    /// <summary>At least 1 is left.</summary>
    static int Reduce(int amount, float factor) => Math.Max(1, Math.Min(amount, (int)MathF.Round(amount * factor)));

    /// <summary>Counts soldiers from a camp; so many of them are worth some XP.</summary>
    public void AddCollectedBoids(int amount)
    {
        BoidsCollectedInSession += amount;
        while (Tuning.CollectBoidsForXp > 0 && BoidsCollectedInSession >= Tuning.CollectBoidsForXp)
        {
            BoidsCollectedInSession -= Tuning.CollectBoidsForXp;
            RegisterAndGiveXpGain(Tuning.XpCollectBoids);
        }
    }

    /// <summary>The XP for the player's place in the table.</summary>
    public int CalcRankXp()
    {
        if (GameCanceled || !MatchRules.Now.IsRanked || CurrentRank == 0)
            return 0;
        var places = Tuning.XpMatchRanking;
        var xp = places[Math.Clamp(CurrentRank - 1, 0, places.Count - 1)] + (CurrentRank == 1 ? Tuning.XpMatchWon : 0);
        return isOffline ? Reduce(xp, Tuning.XpOfflineMatchFactor) : xp;
    }

    /// <summary>The gold for the player's place in the table.</summary>
    public int CalcRankGold()
    {
        if (GameCanceled)
            return 0;
        var gold = Tuning.BonusGoldForRank.ElementAtOrDefault(CurrentRank - 1) + (CurrentRank == 1 ? Tuning.BonusGoldForWin : 0);
        return isOffline ? Reduce(gold, Tuning.GoldOfflineMatchFactor) : gold;
    }

    /// <summary>The XP of the match, without those for its points.</summary>
    int CalcXp()
    {
        if (!MatchRules.Now.IsRanked)
            return BonusXpGetSession;
        if (!isUnpaid || GameCanceled)
            return 0;
        // Who has closed the game in the middle of a match has only what was collected.
        return XpGetSession + BonusXpGetSession + (CurrentRank > 0 ? CalcRankXp() + Tuning.FixedBonusXpAtRoundFinished : 0);
    }

    /// <summary>The first battle pays what the player needs for the next level, however many points were made.</summary>
    public void SetTutorialGameResultValues()
    {
        int MissingTo(float pay) => (int)MathF.Round(10 * Level.GetRequiredXpForLevel(2) * pay) - (int)MathF.Round(GamePoints * pay);
        (GoldCollectedInSession, BonusGoldCollectedInSession, BoidsCollectedInSession) = (0, MissingTo(Tuning.EndlessPointToGold), 0);
        (XpGetSession, BonusXpGetSession) = (0, MissingTo(Tuning.EndlessPointToXp));
        (isUnpaid, CurrentRank) = (true, 1);
    }

    /// <summary>Nobody is paid for a first battle that was skipped.</summary>
    public void ForgetGains() => ResetCounters();

    /// <summary>A match has brought something that isn't paid yet.</summary>
    public bool IsGamePointsFromOldSessionAvailable() => MatchRules.Now.IsRanked && (GamePoints != 0 || GoldCollectedInSession > 0);

    /// <summary>What the battle has brought so far is paid at the next start, should the program die.</summary>
    void NoteGains()
    {
        if (CurrentMatch == MatchState.Running && isUnpaid)
            Save(record: null);
    }

    public JsonObject SaveValues()
    {
        var record = new JsonObject();
        Save(record);
        return record;
    }

    void Save(JsonObject? record)
    {
        // Also if the program ends with it.
        var share = MatchRules.Now.IsPaid ? 1 : 0;
        SavedRecord.SaveNumbers(
            record,
            ("GamePointsSession", share * (int)GamePoints),
            ("GoldCollectedInSession", share * GoldCollectedInSession),
            ("BonusGoldCollectedInSession", share * BonusGoldCollectedInSession),
            ("XpGetSession", share * XpGetSession),
            ("BonusXpGetSession", share * BonusXpGetSession),
            ("RankOfSession", isFinished ? CurrentRank : 0),
            ("SessionWasOffline", isUnpaid && isOffline ? 1 : 0),
            ("SessionIsRunning", CurrentMatch != MatchState.None && isUnpaid && MatchRules.Now.IsRanked ? 1 : 0));
    }

    /// <summary>
    /// Takes the counters of a saved record, or without one what this machine remembers. If they are of a match that was interrupted,
    /// the player gets to its result.
    /// </summary>
    public void LoadValues(JsonObject? record)
    {
        // After a pause the match that is on knows more than was noted of it.
        if (CurrentMatch != MatchState.None)
            return;
        if (record != null)
            isUnpaid = isFinished = false;
        GamePoints = (uint)Math.Max(0, SavedRecord.LoadNumber(record, "GamePointsSession"));
        GoldCollectedInSession = SavedRecord.LoadNumber(record, "GoldCollectedInSession");
        BonusGoldCollectedInSession = SavedRecord.LoadNumber(record, "BonusGoldCollectedInSession");
        XpGetSession = SavedRecord.LoadNumber(record, "XpGetSession");
        BonusXpGetSession = SavedRecord.LoadNumber(record, "BonusXpGetSession");
        if (SavedRecord.LoadNumber(record, "SessionIsRunning") == 1)
        {
            // What was paid for one battle has had it.
            UpgradeController.Instance?.EndRentals(hasWon: false);
            HeroSkillController.EndRentals();
        }
        var rank = Math.Max(0, SavedRecord.LoadNumber(record, "RankOfSession"));
        if (rank == 0 && !IsGamePointsFromOldSessionAvailable())
            return;
        // Whoever stopped in the middle of the match has no place in the table, and that pays nothing.
        if (!isUnpaid)
            (isUnpaid, isFinished, CurrentRank, isOffline) = (true, rank > 0, rank, SavedRecord.LoadNumber(record, "SessionWasOffline") == 1);
        AppStartPanelsController.Instance?.OnlyGiftFollows = true;
        if (MainUIController.Instance is { CurrentGameScreen: not GameScreen.Upgrades } menu)
            menu.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
    }
}
