using System.Text.Json.Nodes;

namespace Skirmora;

// What the player collects in a match, and how much it is worth.
public sealed partial class GameController
{
    ArmyUpgradeEffect armyUpgradeEffects = new(basic: true);

    /// <summary>How many objects of each kind the player has conquered on the map.</summary>
    readonly Dictionary<MissionTarget, int> conquests = [];

    /// <summary>Whether the match was played without other people. If so, its rewards are reduced.</summary>
    bool isOffline;

    /// <summary>Whether the match was played without other people.</summary>
    public bool IsOffline => isOffline;

    /// <summary>Whether the player hasn't received the match's rewards yet.</summary>
    bool isUnpaid;

    /// <summary>Whether the player stayed until the end of the round. Only then does their place in the table count.</summary>
    bool isFinished;

    /// <summary>Raised with the player's points, and what the latest ones were given for.</summary>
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

    /// <summary>Whether the player won the last round.</summary>
    public bool HasWon => isFinished && CurrentRank == 1;

    public int GoldCollectedInSession { get; set; }
    public int BonusGoldCollectedInSession { get; set; }

    /// <inheritdoc cref="MatchOutcome.Bounty"/>
    public int Bounty { get; set; }
    public int XpGetSession { get; set; }
    public int BonusXpGetSession { get; set; }

    /// <summary>Soldiers collected from camps since the player last got XP for them.</summary>
    public int BoidsCollectedInSession { get; private set; }

    public int Kills { get; private set; }
    public int Deaths { get; private set; }
    public int ConqueredBuffs => conquests.GetValueOrDefault(MissionTarget.PowerUp);
    public int ConqueredCamps => conquests.GetValueOrDefault(MissionTarget.Camp);
    [Unused] public int ConqueredRunestone => conquests.GetValueOrDefault(MissionTarget.RuneStone);
    public int ConqueredTreasures => conquests.GetValueOrDefault(MissionTarget.Treasure);

    static Balancing Tuning => Balancing.Instance;

    void ResetCounters()
    {
        isOffline = Multiplayer.Client.IsOffline;
        isUnpaid = isFinished = false;
        GamePoints = 0;
        CurrentRank = 1;
        (GoldCollectedInSession, BonusGoldCollectedInSession, BoidsCollectedInSession) = (0, 0, 0);
        (XpGetSession, BonusXpGetSession, Kills, Deaths, Bounty) = (0, 0, 0, 0, 0);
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
        if (conquerorId == Multiplayer.Client.LocalPlayer.Actor && Conquest.Of(type).Goal is { } goal)
            conquests[goal] = conquests.GetValueOrDefault(goal) + 1;
    }

    public void SetPlayerRank(int rank) => CurrentRank = rank;
    public void RegisterKill() => Kills++;
    public void RegisterDeath() => Deaths++;

    /// <summary>Counts gold that was found, and returns the amount including the bonus.</summary>
    public int RegisterCollectedGold(int amount)
    {
        var bonus = GetBonusGoldAmount(amount);
        GoldCollectedInSession = Sum(GoldCollectedInSession, amount);
        BonusGoldCollectedInSession = Sum(BonusGoldCollectedInSession, bonus);
        return Sum(amount, bonus);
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

    /// <summary>Counts XP earned in the match.</summary>
    public void RegisterAndGiveXpGain(int amount)
    {
        if (!MatchRules.Now.IsRanked)
            return;
        if (isOffline)
            amount = Reduce(amount, Tuning.XpOfflineCollectFactor);
        XpGetSession = Sum(XpGetSession, amount);
        BonusXpGetSession = Sum(BonusXpGetSession, CalcAndGiveBonusXp(amount));
    }

    /// <summary>Servers decide how much there is to find. A sum that became negative would spoil the saved game.</summary>
    static int Sum(int one, int other) => (int)Math.Clamp((long)one + other, 0, int.MaxValue);

    /// <summary>Reduces an amount, but never below 1.</summary>
    static int Reduce(int amount, float factor) => Math.Max(1, Math.Min(amount, (int)MathF.Round(amount * factor)));

    /// <summary>Counts soldiers collected from camps. The player gets XP each time a certain number is reached.</summary>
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
    [Unused]
    public int CalcRankGold()
    {
        if (GameCanceled)
            return 0;
        var gold = Tuning.BonusGoldForRank.ElementAtOrDefault(CurrentRank - 1) + (CurrentRank == 1 ? Tuning.BonusGoldForWin : 0);
        return isOffline ? Reduce(gold, Tuning.GoldOfflineMatchFactor) : gold;
    }

    /// <summary>The XP of the match, apart from the XP for points.</summary>
    long CalcXp()
    {
        if (!MatchRules.Now.IsRanked)
            return BonusXpGetSession;
        if (!isUnpaid || GameCanceled)
            return 0;
        // A player who closed the game during the match has no place in the table, and only gets the XP collected until then.
        return (long)XpGetSession + BonusXpGetSession + (CurrentRank > 0 ? (long)CalcRankXp() + Tuning.FixedBonusXpAtRoundFinished : 0);
    }

    /// <summary>Adjusts the rewards of the first battle, so that the player just reaches the next level, however many points they scored.</summary>
    public void SetTutorialGameResultValues()
    {
        int MissingTo(float pay) => (int)MathF.Round(10 * Level.GetRequiredXpForLevel(2) * pay) - (int)MathF.Round(GamePoints * pay);
        (GoldCollectedInSession, BonusGoldCollectedInSession, BoidsCollectedInSession) = (0, MissingTo(Tuning.EndlessPointToGold), 0);
        (XpGetSession, BonusXpGetSession) = (0, MissingTo(Tuning.EndlessPointToXp));
        (isUnpaid, CurrentRank) = (true, 1);
    }

    /// <summary>Discards the rewards of a first battle that was skipped.</summary>
    public void ForgetGains() => ResetCounters();

    /// <summary>Whether a match earned rewards that the player hasn't received yet.</summary>
    public bool IsGamePointsFromOldSessionAvailable() => MatchRules.Now.IsRanked && (GamePoints != 0 || GoldCollectedInSession > 0);

    /// <summary>Whether the player is in a ranked match, or was cut off from it and may return.</summary>
    public bool IsRankedMatchRunning => CurrentMatch != MatchState.None && isUnpaid && MatchRules.Now.IsRanked;

    /// <summary>Saves what the player has earned in the battle so far. If the program crashes, the player receives it at the next start.</summary>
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
        // In a match that gives no rewards, save zeros. Otherwise, the player would receive rewards after restarting the game.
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
            ("SessionIsRunning", IsRankedMatchRunning ? 1 : 0));
    }

    /// <summary>
    /// Loads the counters from a saved record, or from this machine's settings if there is none. If they belong to a match that was interrupted, the
    /// player sees its result.
    /// </summary>
    public void LoadValues(JsonObject? record)
    {
        // The counters of a running match are newer than the saved ones.
        if (CurrentMatch != MatchState.None)
            return;
        if (record != null)
            isUnpaid = isFinished = false;
        GamePoints = (uint)Math.Max(0, SavedRecord.LoadNumber(record, "GamePointsSession"));
        GoldCollectedInSession = Math.Max(0, SavedRecord.LoadNumber(record, "GoldCollectedInSession"));
        BonusGoldCollectedInSession = SavedRecord.LoadNumber(record, "BonusGoldCollectedInSession");
        XpGetSession = SavedRecord.LoadNumber(record, "XpGetSession");
        BonusXpGetSession = SavedRecord.LoadNumber(record, "BonusXpGetSession");
        if (SavedRecord.LoadNumber(record, "SessionIsRunning") == 1)
        {
            // The interrupted battle has used up everything that was rented for one battle.
            UpgradeController.Instance?.EndRentals(hasWon: false);
            HeroSkillController.EndRentals();
        }
        var rank = Math.Max(0, SavedRecord.LoadNumber(record, "RankOfSession"));
        if (rank == 0 && !IsGamePointsFromOldSessionAvailable())
            return;
        // A player who quit in the middle of the match has no place in the table, and gets no reward for one.
        if (!isUnpaid)
            (isUnpaid, isFinished, CurrentRank, isOffline) = (true, rank > 0, rank, SavedRecord.LoadNumber(record, "SessionWasOffline") == 1);
        AppStartPanelsController.Instance?.OnlyGiftFollows = true;
        if (MainUIController.Instance is { CurrentGameScreen: not GameScreen.Upgrades } menu)
            menu.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
    }
}
