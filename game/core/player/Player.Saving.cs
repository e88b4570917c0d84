using System.Text.Json.Nodes;

namespace Skirmora;

// The player's section of a saved game.
public sealed partial class Player
{
    const string ChosenKey = "Chosen", KnownKey = "Known";

    /// <summary>Loads the player's state from a saved record or, if there is none, from this machine's settings.</summary>
    public void LoadValues(JsonObject? record)
    {
        // A new player's balances are stored, too. Otherwise they would change with the numbers of the next server.
        CurrencyRuby.LoadFromCloud(record ?? []);
        CurrencyGold.LoadFromCloud(record ?? []);
        CurrencyGlobe.LoadFromCloud(record ?? []);
        if (record == null)
        {
            SwitchNation(Enums.NationType.Vikings);
            PlayerName = Filter(Settings.Text("PlayerName", Texts.Get("Player.Name")));
            return;
        }

        Level.LoadFromCloud(record);
        foreach (var (name, saved) in record.Object("Nations") ?? [])
            if (name == nameof(Enums.NationType.Vikings) && saved is JsonObject nation)
                nations.GetValueOrDefault(Enums.NationType.Vikings)?.LoadNation(nation);
        PlayerName = Filter(record.Text("PlayerName", chosenName));
        var type = (Enums.NationType)record.Int("CurrentNation", (int)Enums.NationType.Vikings);
        // Saved first, because the next step reads the nation's record from the settings.
        SaveValues();
        SwitchNation(type == Enums.NationType.None ? Enums.NationType.Vikings : type);
    }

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
        var type = CurrentNation?.NationType ?? Enums.NationType.Vikings;
        Settings.SetInt("CurrentNation", (int)type);
        record["CurrentNation"] = (int)type;

        var saved = new JsonObject();
        if (nations.TryGetValue(Enums.NationType.Vikings, out var vikings))
        {
            var nation = vikings.SaveNation();
            SavedRecord.Save(nameof(Enums.NationType.Vikings), nation);
            saved[nameof(Enums.NationType.Vikings)] = nation;
        }
        record["Nations"] = saved;
        return record;
    }

    /// <summary>Reduces a name to plain letters, digits and underscores.</summary>
    public static string Filter(string name) => string.Concat(name.Where(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_'));
}
