using System.Text.Json.Nodes;

namespace Skirmora;

// The player's section of a saved game.
public sealed partial class Player
{
    const string ChosenKey = "Chosen", KnownKey = "Known", HeroesKey = "Heroes";

    /// <summary>Loads the player's state from a saved record or, if there is none, from this machine's settings.</summary>
    public void LoadValues(JsonObject? record)
    {
        // A new player's balances are stored, too. Otherwise they would change with the numbers of the next server.
        CurrencyRuby.LoadFromCloud(record ?? []);
        CurrencyGold.LoadFromCloud(record ?? []);
        CurrencyGlobe.LoadFromCloud(record ?? []);
        if (record != null)
            Level.LoadFromCloud(record);
        PlayerName = Filter(record?.Text("PlayerName", chosenName) ?? Settings.Text("PlayerName", Texts.Get("Player.Name")));
    }

    /// <summary>Loads the heroes from a saved record or, if there is none, from this machine's settings.</summary>
    public void LoadHeroes(JsonObject? record)
    {
        CurrentNation = nations[Enums.NationType.Vikings];
        if (!SavedRecord.Load(record, HeroesKey, CurrentNation.LoadNation))
            CurrentNation.LoadNation([]);
        HeroSkillController.Instance?.ContinueTraining(CurrentNation);
    }

    public JsonObject? SaveHeroes() => CurrentNation is { } nation ? SavedRecord.Save(HeroesKey, nation.SaveNation()) : null;

    /// <summary>Loads the name that this server has made of the chosen one. If the player has chosen another one since, the server doesn't know it yet.</summary>
    public void LoadName(JsonObject record) =>
        PlayerNameComplete = record.Text(ChosenKey) == chosenName ? Filter(record.Text(KnownKey)) : chosenName;

    public JsonObject SaveName() => new() { [ChosenKey] = chosenName, [KnownKey] = PlayerNameComplete };

    /// <summary>Stores the player's state and returns it as a record.</summary>
    public JsonObject SaveValues()
    {
        var record = new JsonObject
        {
            ["Rubies"] = CurrencyRuby.Rubies,
            ["Gold"] = CurrencyGold.Gold,
            ["Globes"] = CurrencyGlobe.Globes,
        };
        Level.SaveToCloud(record);

        Settings.SetText("PlayerName", chosenName);
        record["PlayerName"] = chosenName;
        return record;
    }

    /// <summary>Reduces a name to plain letters, digits and underscores.</summary>
    public static string Filter(string name) => string.Concat(name.Where(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_'));
}
