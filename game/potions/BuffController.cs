using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Manages the player's potions: the catalogue, how many of each the player has, and purchases.</summary>
public sealed partial class BuffController : Component
{
    const string SaveKey = "Buffs";

    /// <summary>How much each permanent boost adds to a factor.</summary>
    const float ConstantBoostFactor = 0.25f;

    /// <summary>The smallest pack stands for up to this many potions of a kind, the next one for up to twice as many, and so on.</summary>
    const int ShownByAPack = 20;

    readonly OrderedDictionary<int, Buff> catalogue = [];

    /// <summary>The packs of each kind, the largest first.</summary>
    readonly Dictionary<BuffEffectType, Buff[]> packs;

    /// <summary>How many potions the player has of each id, in the order in which they were acquired.</summary>
    readonly OrderedDictionary<int, int> inventory = [];

    public BuffController()
    {
        foreach (var buff in (Content.ReadJson("data/potions.json").List("Buffs") ?? []).Select(Buff.ParseBuff))
            catalogue.TryAdd(buff.Id, buff);
        packs = catalogue.Values.GroupBy(buff => buff.EffectType)
            .ToDictionary(kind => kind.Key, kind => kind.OrderByDescending(buff => buff.Usages).ToArray());
    }

    public static BuffController? Instance { get => field.OrNone(); private set; }

    public static Signal OnPotionAddToInventory { get; } = new();

    /// <summary>How many potions of one kind the player has; the id is that of a pack of this kind.</summary>
    public readonly record struct PotionInventoryInfo(int Id, BuffEffectType Type, int Amount);

    /// <summary>How many potions have arrived since the player last looked at them.</summary>
    public int NewBuffsIndicator { get; private set; }

    /// <summary>Whether the player has bought a permanent boost for the XP, or the gold, that is found in a match. Points pay the same.</summary>
    public bool HasConstantXpBoost { get; private set; }

    /// <inheritdoc cref="HasConstantXpBoost"/>
    public bool HasConstantGoldBoost { get; private set; }

    /// <summary>Factors for the XP and the gold that are found in a match.</summary>
    public float XpModifier => 1;

    /// <inheritdoc cref="XpModifier"/>
    public float GoldModifier => 1;

    /// <summary>How much a permanent boost adds to these factors.</summary>
    public float GetConstantXPBoost() => HasConstantXpBoost ? ConstantBoostFactor : 0;

    /// <inheritdoc cref="GetConstantXPBoost"/>
    public float GetConstantGoldBoost() => HasConstantGoldBoost ? ConstantBoostFactor : 0;

    protected override void Created()
    {
        Instance = this;
        Hear(IABController.OnInappItemPurchased, OnInappItemPurchased);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(GameController.OnMatchEnded, ForgetSelection);
        Hear(PowerUpManager.OnPowerUpAvailable, HandleOnPowerUpAvailable);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
    }

    protected override void Activated()
    {
        Hear(MainUIController.OnGameScreenChanged, screen => ForgetNews(screen == GameScreen.Potions));
        Hear(MainUIController.OnPotionWheelVisibilityChanged, ForgetNews);
    }

    void ForgetNews(bool areSeen)
    {
        if (areSeen)
            NewBuffsIndicator = 0;
    }

    void OnInappItemPurchased(string productId, DateTime purchaseTime)
    {
        HasConstantXpBoost |= productId.Equals("skirmora.pack.constant25xp", StringComparison.OrdinalIgnoreCase);
        HasConstantGoldBoost |= productId.Equals("skirmora.pack.constant25gold", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>The catalogue.</summary>
    public IReadOnlyList<Buff> GetListOfBuffs() => catalogue.Values;

    public Buff? GetBuffByID(int id) => catalogue.GetValueOrDefault(id);

    /// <summary>The packs with this effect, the largest first.</summary>
    public Buff[] GetPacks(BuffEffectType effect) => packs.GetValueOrDefault(effect) ?? [];

    /// <summary>The pack that stands for this many potions of one kind.</summary>
    public int GetBuffIdByEffect(BuffEffectType effect, int amount)
    {
        var packs = GetPacks(effect);
        return packs.Length == 0 ? -1 : packs[^(1 + Math.Clamp((amount - 1) / ShownByAPack, 0, packs.Length - 1))].Id;
    }

    /// <summary>Changes a factor by this many per cent.</summary>
    public static float ChangeEffectModifier(float modifier, float val) => Math.Max(0, modifier + val / 100);

    // The player's potions.

    public bool HasPotion(int id) => inventory.ContainsKey(id);

    public int GetAmountOfPotionById(int id) => inventory.GetValueOrDefault(id);

    /// <summary>All potions with this effect, from any pack.</summary>
    public int GetAmountOfPotions(BuffEffectType effect)
    {
        var amount = 0;
        foreach (var pack in GetPacks(effect))
            amount += GetAmountOfPotionById(pack.Id);
        return amount;
    }

    /// <summary>The player's potions, each kind once.</summary>
    public IReadOnlyList<PotionInventoryInfo> GetPlayerPotionInventoryList()
    {
        var kinds = new List<PotionInventoryInfo>();
        foreach (var id in inventory.Keys)
            if (GetBuffByID(id) is { EffectType: var kind } && !kinds.Exists(known => known.Type == kind))
                kinds.Add(new(GetBuffIdByEffect(kind, GetAmountOfPotions(kind)), kind, GetAmountOfPotions(kind)));
        return kinds;
    }

    /// <summary>Adds this many packs of a potion, if there is one with this id.</summary>
    public void AddPotionToInventory(int id, int amount)
    {
        if (GetBuffByID(id) is not { } buff)
        {
            Log.Warning($"No Buff with Id {id} found, unable to add to players inventory!");
            return;
        }
        inventory[id] = GetAmountOfPotionById(id) + amount * buff.Usages;
        NewBuffsIndicator += amount * buff.Usages;
        OnPotionAddToInventory.Raise();
    }

    public void RemovePotionFromInventory(int id, int amount)
    {
        if (GetAmountOfPotionById(id) > amount)
            inventory[id] -= amount;
        else
            inventory.Remove(id);
    }

    /// <summary>For the tutorial, which begins without any.</summary>
    public void RemoveAllPotions()
    {
        inventory.Clear();
        NewBuffsIndicator = 0;
    }

    // The shop.

    /// <summary>Takes the price of a potion and gives it to the player, in one save.</summary>
    /// <param name="currency">None to use the potion's own price.</param>
    public void Purchase(string productId, RewardType currency = RewardType.None, int price = 0)
    {
        if (!int.TryParse(productId, out var id) || GetBuffByID(id) is not { } buff)
        {
            Log.Warning($"Unable to purchase Buff with Id {productId}");
            return;
        }
        var costs = currency == RewardType.None ? new Reward(buff.Currency, buff.Price) : new Reward(currency, price);
        if (!Purses.PayOrTell(costs, SinkType.Potion))
            return;
        AddPotionToInventory(id, 1);
        SaveController.Instance?.Save();
        if (!TutorialController.IsInTutorial)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ShopBought, GetGenericIabItemForBuff(buff));
    }

    public static Enums.IABCategory GetBuffIabCategory(Buff buff) => buff.EffectType is >= BuffEffectType.XP and <= BuffEffectType.Energy
        ? Enums.IABCategory.BuffXp + (buff.EffectType - BuffEffectType.XP)
        : Enums.IABCategory.InappBuff;

    /// <summary>The potion as an item of the shop: its id as text, and the keys of its texts.</summary>
    public static IABItem GetGenericIabItemForBuff(Buff buff) => new()
    {
        ProductID = $"{buff.Id}",
        IabCategory = GetBuffIabCategory(buff),
        Currency = $"{buff.Currency}",
        Price = buff.Price,
        ShopIcon = buff.Icon?.Name ?? "",
        Title = buff.Title,
        Description = buff.Description,
    };

    public List<IABItem> GetBuffListAsIabItemCategory(Enums.IABCategory category) =>
        [.. catalogue.Values.Where(buff => GetBuffIabCategory(buff) == category).Select(GetGenericIabItemForBuff)];

    // Saving and loading.

    public JsonObject SaveValues()
    {
        var boosts = new JsonObject();
        if (HasConstantXpBoost)
            boosts["XpBoost"] = true;
        if (HasConstantGoldBoost)
            boosts["GoldBoost"] = true;
        var record = new JsonObject
        {
            ["ConstantBoosts"] = boosts,
            ["NewBuffsIndicator"] = NewBuffsIndicator,
            ["PotionInventory"] = new JsonArray([.. inventory.Select(held => new JsonObject { ["Id"] = held.Key, ["Amount"] = held.Value })]),
        };
        return SavedRecord.Save(SaveKey, record);
    }

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, SaveKey, Load);

    void Load(JsonObject record)
    {
        if (record.Object("ConstantBoosts") is { } boosts)
            (HasConstantXpBoost, HasConstantGoldBoost) = (boosts.Bool("XpBoost"), boosts.Bool("GoldBoost"));
        NewBuffsIndicator = record.Int("NewBuffsIndicator");
        if (record.List("PotionInventory") is not { } potions)
            return;
        inventory.Clear();
        foreach (var row in potions)
            if (row.Int("Id", -1) is >= 0 and var id && row.Int("Amount") is > 0 and var amount)
                inventory.TryAdd(id, amount);
    }
}
