using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Holds the chests that the player has collected, in the order of their slots in the treasure room.</summary>
public sealed class TreasureChestController : Component
{
    const string SaveKey = "TreasureChamberData";

    const int FirstChests = 3;

    /// <summary>The contents of the tutorial's chests, in the order in which they are opened.</summary>
    static readonly string[] TutorialContents = ["1040", "1031", "105", "1041"];

    int tutorialChestCount;

    /// <summary>Raised when the player gets a chest, with its index in the list.</summary>
    public static Signal<int> OnTreasureChestAdded { get; } = new();

    public static TreasureChestController? Instance { get => field.OrNone(); private set; }

    public List<TreasureChest> TreasureChests { get; } = [];

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(NetworkController.OnPrepareToConnectToRoom, HandleOnPrepareToConnectToRoom);

    void HandleOnPrepareToConnectToRoom()
    {
        RemoveOpenedChests();
        SaveValues();
    }

    /// <summary>Creates a chest, and chooses its contents at random. In the tutorial, the contents are fixed.</summary>
    /// <param name="add">Whether to give the chest to the player, and save.</param>
    /// <param name="isTutorialScoreRewardChest">Set in the tutorial for the chest with the rubies from the first battle.</param>
    public TreasureChest GetNewChest(bool add, bool isTutorialScoreRewardChest)
    {
        var chest = new TreasureChest();
        if (!TutorialController.IsInTutorial)
            FillChestWithContent(ref chest);
        else if (isTutorialScoreRewardChest)
            FillChestWithContent(ref chest, "Rubies", 2);
        else if (TutorialContents.ElementAtOrDefault(tutorialChestCount++) is { } content)
            FillChestWithContent(ref chest, content, 1);
        else
            FillChestWithContent(ref chest);
        if (add)
        {
            TreasureChests.Add(chest);
            SaveValues();
            OnTreasureChestAdded.Raise(TreasureChests.Count - 1);
        }
        return chest;
    }

    /// <summary>Replaces the chest with a new one that has random contents.</summary>
    public void FillChestWithContent(ref TreasureChest chest)
    {
        chest = Balancing.Instance.MetaChest?.Clone() ?? chest;
        if (chest.ChestContents.Count > 0)
            chest.GetRandomChestContent();
        chest.State = TreasureChestState.ReadyToOpen;
    }

    /// <summary>Replaces the chest with a new one that has these contents.</summary>
    public void FillChestWithContent(ref TreasureChest chest, string productId, int randomValue)
    {
        chest = Balancing.Instance.MetaChest?.Clone() ?? chest;
        if (chest.ChestContents.Count > 0)
            chest.GetChestContent(productId, randomValue);
        chest.State = TreasureChestState.ReadyToOpen;
    }

    [Unused] public List<TreasureChest> GetAvailableChest() => TreasureChests;

    public int GetNumberOfChests() => TreasureChests.Count;

    public bool IsAnyChestReady() => GetNumberOfUnlockedChests() > 0;

    /// <summary>How many chests can be opened.</summary>
    public int GetNumberOfUnlockedChests() => TreasureChests.Count(chest => chest.State == TreasureChestState.ReadyToOpen);

    public void RemoveChestsWithState(List<TreasureChestState> statesToRemove) =>
        TreasureChests.RemoveAll(chest => statesToRemove.Contains(chest.State));

    /// <summary>Removes all chests except those that the player can still open.</summary>
    public void RemoveOpenedChests() => RemoveChestsWithState([TreasureChestState.Opened, TreasureChestState.Locked]);

    public void TrimChestsToSize(int size)
    {
        if (TreasureChests.Count > size)
            TreasureChests.RemoveRange(size, TreasureChests.Count - size);
    }

    public void RemoveAllChests()
    {
        TreasureChests.Clear();
        tutorialChestCount = 0;
    }

    public JsonObject SaveValues() => SavedRecord.Save(SaveKey, new JsonObject { ["slots"] = new JsonArray([.. TreasureChests.Select(chest => chest.ToJson())]) });

    /// <summary>The chests that the player can still open.</summary>
    internal static IEnumerable<Belonging> ListOwned(JsonObject record) =>
        from slot in record.List("slots") ?? [] where slot.Int("state") == (int)TreasureChestState.ReadyToOpen select new Belonging("Chest", 1);

    /// <summary>Loads the chests from a saved record. If it is null, loads those saved on this machine.</summary>
    public void LoadValues(JsonObject? record)
    {
        TreasureChests.Clear();
        SavedRecord.Load(record, SaveKey, Take);
    }

    /// <summary>Replaces all chests with those of a newcomer: two with cards and one with a potion.</summary>
    public void GiveFirstChests()
    {
        RemoveAllChests();
        for (; tutorialChestCount < FirstChests; tutorialChestCount++)
        {
            var chest = new TreasureChest();
            FillChestWithContent(ref chest, TutorialContents[tutorialChestCount], 1);
            TreasureChests.Add(chest);
        }
        SaveValues();
    }

    void Take(JsonObject record)
    {
        foreach (var slot in record.List("slots") ?? [])
            if (Balancing.Instance.MetaChest?.Clone() is { } chest)
            {
                chest.Load(slot);
                TreasureChests.Add(chest);
            }
    }
}
