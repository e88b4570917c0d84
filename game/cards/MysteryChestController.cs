using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Chooses the contents of the chests that players get for quests. The first ones are fixed, the rest are random.</summary>
public sealed class MysteryChestController : Component
{
    const string SaveKey = "MysteryChestData";
    const string IndexKey = "currentMysteryChestIndex";

    readonly List<ChestContent> mysteryChestOffers;
    readonly List<ChestContent> mysteryChestOffersRandom;

    int currentMysteryChestIndex;

    public MysteryChestController()
    {
        var catalogue = Content.ReadJson("data/mystery-chests.json");
        mysteryChestOffers = Read(catalogue.List("MysteryChestContent"));
        mysteryChestOffersRandom = Read(catalogue.List("MysteryChestContentRandom"));
    }

    public static MysteryChestController? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    static List<ChestContent> Read(JsonArray? rows) => [.. (rows ?? []).Select(ChestContent.ParseJson)];

    /// <summary>Chooses what the next chest contains, and how much of it.</summary>
    public ChestContent GetNextChestContent()
    {
        var content = currentMysteryChestIndex < mysteryChestOffers.Count
            ? mysteryChestOffers[currentMysteryChestIndex++]
            : Dice.Rules.Pick(mysteryChestOffersRandom);
        content.SetRandomValue();
        return content;
    }

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new JsonObject { [IndexKey] = currentMysteryChestIndex });

    /// <summary>Loads the given record or, if that is null, the one stored on this machine.</summary>
    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, SaveKey, Take);

    void Take(JsonObject record) => currentMysteryChestIndex = Math.Max(0, record.Int(IndexKey));
}
