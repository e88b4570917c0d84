namespace Skirmora.Inapp_Billing;

/// <summary>A chest: what it may hold and what it costs.</summary>
public class ChestOffer
{
    /// <summary>Also the text key of the chest's name.</summary>
    public string ProductID { get; set; } = "";
    public ChestType ChestType { get; set; } = ChestType.SkillCard;
    public List<ChestContent> ChestContents { get; set; } = [];

    /// <summary>What the chest costs: gold, rubies, a film or nothing.</summary>
    public RewardType CurrencyType { get; set; } = RewardType.Rubies;
    public int Price { get; set; } = 25;

    /// <summary>Whether the player opens it by watching a film. All such chests share one waiting time.</summary>
    public bool IsForFilm => CurrencyType == RewardType.VideoAd;

    public Color ChestColor { get; set; }

    /// <summary>The index of the content that was chosen last; -1 for none.</summary>
    public int ChosenContentIndex { get; set; }

    /// <summary>A copy for which no content has been chosen yet.</summary>
    public virtual ChestOffer Clone()
    {
        var clone = new ChestOffer();
        CopyTo(clone);
        return clone;
    }

    protected void CopyTo(ChestOffer other)
    {
        other.ProductID = ProductID;
        other.ChestType = ChestType;
        other.ChestContents = [.. ChestContents.Select(content => content.Clone())];
        other.CurrencyType = CurrencyType;
        other.Price = Price;
        other.ChestColor = ChestColor;
    }

    public List<ChestContent> GetPossibleChestContents()
    {
        ReplaceOwnedPacks();
        return ChestContents;
    }

    /// <summary>Takes the price, grants a random content, and saves both together. False if the player can't afford the chest.</summary>
    public bool Buy()
    {
        var content = GetRandomChestContent();
        if (CurrencyType != RewardType.None && !Purses.PayOrTell(new(CurrencyType, Price), SinkType.Chest))
            return false;
        content.GiveContentToPlayer();
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Chooses a content and its amount at random.</summary>
    public ChestContent GetRandomChestContent()
    {
        ReplaceOwnedPacks();
        ChosenContentIndex = new WeightedRandom<int>([.. ChestContents.Select((content, index) =>
            new WeightedRandomItem<int>(index, content.Probability))]).Next();
        var chosen = ChestContents[ChosenContentIndex];
        chosen.SetRandomValue();
        return chosen;
    }

    /// <summary>The content that was chosen last.</summary>
    public ChestContent? GetChosenChestContent() => ChestContents.ElementAtOrDefault(ChosenContentIndex);

    /// <summary>Chooses the content with this id, or the first content if the chest doesn't have it.</summary>
    public ChestContent GetChestContent(string productId, int randomValue)
    {
        ChosenContentIndex = Math.Max(0, ChestContents.FindIndex(content => content.ProductID == productId));
        var chosen = ChestContents[ChosenContentIndex];
        chosen.SetRandomValue(randomValue);
        return chosen;
    }

    /// <summary>Puts gold in the place of permanent boosts that the player already has.</summary>
    void ReplaceOwnedPacks()
    {
        if (ChestType == ChestType.ChestXp)
            ReplaceOwnedPack("skirmora.pack.constant25xp", leastGold: 400, goldBelow: 601);
        else if (ChestType == ChestType.ChestGold)
            ReplaceOwnedPack("skirmora.pack.constant25gold", leastGold: 200, goldBelow: 401);
    }

    void ReplaceOwnedPack(string productId, int leastGold, int goldBelow)
    {
        if (IABController.Instance?.IsOwningPackage(productId) != true)
            return;
        foreach (var content in ChestContents.Where(content => content.ProductID == productId))
        {
            (content.ProductID, content.Type) = ("RandomGold", RewardType.Gold);
            (content.MinValue, content.MaxValue) = (leastGold, goldBelow);
        }
    }
}
