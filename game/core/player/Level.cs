using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's level. At the maximum level, the prestige rises by one, and the level starts again at 1.</summary>
public static class Level
{
    /// <summary>Raised whenever the level changes, with <see cref="LevelOfAllRounds"/>.</summary>
    public static Signal<int> OnLevelUp { get; } = new();

    /// <summary>Raised after XP was added, with the progress within the level from 0 to 1 and the number of level-ups.</summary>
    public static Signal<float, int> OnProgressChanged { get; } = new();

    /// <summary>The level that players see. Rules go by <see cref="LevelOfAllRounds"/>, because this one starts over.</summary>
    public static int PlayerLevel
    {
        get => Math.Max(1, Cut.Owned(Settings.Int("PlayerLevel")));
        set
        {
            Settings.SetInt("PlayerLevel", value);
            OnLevelUp.Raise(LevelOfAllRounds);
        }
    }

    /// <summary>The level plus the maximum level for each prestige, so that it never falls.</summary>
    public static int LevelOfAllRounds => PlayerLevel + PrestigeLevel * Balancing.Instance.MaxPlayerLevel;

    /// <summary>The XP collected since the last level-up.</summary>
    public static int CurrentXp
    {
        get => Cut.Owned(Settings.Int("XP"));
        private set => Settings.SetInt("XP", value);
    }

    public static int PrestigeLevel
    {
        get => Cut.Owned(Settings.Int("PrestigeLevel"));
        private set => Settings.SetInt("PrestigeLevel", value);
    }

    public static int GetRequiredXpForLevel(int level) => (int)MathF.Round(Balancing.Instance.PlayerLevelXpCurve.At(level));

    public static int GetRequiredXp() => GetRequiredXpForLevel(PlayerLevel);

    public static int GetXpAmountForLevelUp() => GetRequiredXp() - CurrentXp;

    public static float GetLevelProgress() => GetRequiredXp() == 0 ? 1 : Math.Clamp((float)CurrentXp / GetRequiredXp(), 0, 1);

    public static void AddXp(int amount)
    {
        CurrentXp += amount;
        var levelUps = 0;
        while (CurrentXp >= GetRequiredXp())
        {
            CurrentXp -= GetRequiredXp();
            LevelUp();
            levelUps++;
            if (GetRequiredXp() < 1)
                break;
        }
        OnProgressChanged.Raise(GetLevelProgress(), levelUps);
    }

    /// <summary>Lifts the player to this level, unless they have already reached it, even if that was before a prestige.</summary>
    public static void RaiseTo(int level)
    {
        if (LevelOfAllRounds < level)
            PlayerLevel = level;
    }

    static void LevelUp()
    {
        if (PlayerLevel < Balancing.Instance.MaxPlayerLevel - 1)
            PlayerLevel++;
        else
        {
            PrestigeLevel++;
            PlayerLevel = 1;
        }
        ServerCommunicationController.Instance?.UpdateUser("");
    }

    /// <summary>Loads level, prestige and XP from a saved record.</summary>
    public static void LoadFromCloud(JsonObject record)
    {
        PrestigeLevel = record.Int("PrestigeLevel", PrestigeLevel);
        if (record.ContainsKey("Level"))
            PlayerLevel = record.Int("Level");
        CurrentXp = record.Int("XP", CurrentXp);
    }

    public static void SaveToCloud(JsonObject record)
    {
        record["Level"] = PlayerLevel;
        record["PrestigeLevel"] = PrestigeLevel;
        record["XP"] = CurrentXp;
    }

    public static void ResetLevel()
    {
        PlayerLevel = 1;
        PrestigeLevel = 0;
        CurrentXp = 0;
    }
}
