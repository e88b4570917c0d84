namespace Skirmora.Inapp_Billing;

/// <summary>A chest, with its possible contents and its price.</summary>
public class ChestOffer
{
    /// <summary>The chest's id, which is also the text key of its name.</summary>
    public string ProductID { get; set; } = "";
    public ChestType ChestType { get; set; } = ChestType.SkillCard;
    public List<ChestContent> ChestContents { get; set; } = [];

    /// <summary>What the chest costs: gold, rubies, a video or nothing.</summary>
    public RewardType CurrencyType { get; set; } = RewardType.Rubies;
    public int Price { get; set; } = 25;

    /// <summary>Whether the player opens it by watching a video. All such chests share one cool-down.</summary>
    public bool IsForFilm => CurrencyType == RewardType.VideoAd;

    /// <summary>Whether the player can't open it yet, because the last chest for a video was opened too recently.</summary>
    public bool MustWait => IsForFilm && !DailyRewardController.IsDailyRewardAvailable;

    public Color ChestColor { get; set; }

    /// <summary>
    /// The index in <see cref="ChestContents"/> of what was chosen last; 0 before the first choice, and -1 if the choice couldn't be loaded.
    /// </summary>
    public int ChosenContentIndex { get; set; }

    /// <summary>A copy in which nothing has been chosen yet.</summary>
    [Unused]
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

    /// <summary>
    /// Charges the price, gives the player one of the contents at random, and saves both together. False if the player can't afford the chest.
    /// </summary>
    public bool Buy()
    {
        var content = GetRandomChestContent();
        if (CurrencyType != RewardType.None && !Purses.PayOrTell(new(CurrencyType, Price), SinkType.Chest))
            return false;
        content.GiveContentToPlayer();
        SaveController.Instance?.Save();
        return true;
    }

    /// <summary>Chooses one of the possible contents, and its amount, at random.</summary>
    public ChestContent GetRandomChestContent()
    {
        ReplaceOwnedPacks();
        ChosenContentIndex = new WeightedRandom<int>([.. ChestContents.Select((content, index) =>
            new WeightedRandomItem<int>(index, content.Probability))]).Next();
        var chosen = ChestContents[ChosenContentIndex];
        chosen.SetRandomValue();
        return chosen;
    }

    /// <summary>The contents that were chosen last.</summary>
    public ChestContent? GetChosenChestContent() => ChestContents.ElementAtOrDefault(ChosenContentIndex);

    /// <summary>Chooses the contents with this id and sets their amount. If the chest has no such contents, chooses the first on its list.</summary>
    public ChestContent GetChestContent(string productId, int randomValue)
    {
        ChosenContentIndex = Math.Max(0, ChestContents.FindIndex(content => content.ProductID == productId));
        var chosen = ChestContents[ChosenContentIndex];
        chosen.SetRandomValue(randomValue);
        return chosen;
    }

    /// <summary>If the chest could contain a permanent boost that the player already owns, replaces the boost with gold.</summary>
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
