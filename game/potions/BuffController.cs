using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Manages the player's potions, their catalogue and their purchase.</summary>
public sealed partial class BuffController : Component
{
    const string SaveKey = "Buffs", PotionsKey = "PotionInventory";

    /// <summary>How much a permanent boost adds to the factor by which gold or XP is multiplied.</summary>
    const float ConstantBoostFactor = 0.25f;

    /// <summary>
    /// The player's potions of one kind are shown with a pack's picture: the smallest pack for up to this many, the next for up to twice as many, and
    /// so on.
    /// </summary>
    const int ShownByAPack = 20;

    readonly OrderedDictionary<int, Buff> catalogue = [];

    /// <summary>The packs with each effect, the largest first.</summary>
    readonly Dictionary<BuffEffectType, Buff[]> packs;

    /// <summary>The player's potions: the number for each id, in the order in which the player got them.</summary>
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

    /// <summary>How many potions with one effect the player has. The id is that of the pack whose picture is shown for them.</summary>
    public readonly record struct PotionInventoryInfo(int Id, BuffEffectType Type, int Amount);

    /// <summary>The number of new potions since the player last looked at them.</summary>
    public int NewBuffsIndicator { get; private set; }

    /// <summary>
    /// Whether the player has bought this permanent boost. It applies to what is collected during a match, but not to the reward for points.
    /// </summary>
    public bool HasConstantXpBoost { get; private set; }

    /// <inheritdoc cref="HasConstantXpBoost"/>
    public bool HasConstantGoldBoost { get; private set; }

    /// <summary>An extra factor for the XP or gold collected in a match. Always 1, because potions change the army's factors instead.</summary>
    public float XpModifier => 1;

    /// <inheritdoc cref="XpModifier"/>
    public float GoldModifier => 1;

    /// <summary>How much the permanent boost adds to the factor; 0 if the player doesn't have it.</summary>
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

    /// <summary>All potions and packs in the catalogue.</summary>
    public IReadOnlyList<Buff> GetListOfBuffs() => catalogue.Values;

    public Buff? GetBuffByID(int id) => catalogue.GetValueOrDefault(id);

    /// <summary>The packs with this effect, the largest first.</summary>
    public Buff[] GetPacks(BuffEffectType effect) => packs.GetValueOrDefault(effect) ?? [];

    /// <summary>The id of the pack whose picture is shown for this many potions; -1 if there is none.</summary>
    public int GetBuffIdByEffect(BuffEffectType effect, int amount)
    {
        var packs = GetPacks(effect);
        return packs.Length == 0 ? -1 : packs[^(1 + Math.Clamp((amount - 1) / ShownByAPack, 0, packs.Length - 1))].Id;
    }

    /// <summary>Changes a factor by this many percentage points.</summary>
    public static float ChangeEffectModifier(float modifier, float val) => Math.Max(0, modifier + val / 100);

    // The player's potions.

    public bool HasPotion(int id) => inventory.ContainsKey(id);

    public int GetAmountOfPotionById(int id) => inventory.GetValueOrDefault(id);

    /// <summary>How many potions with this effect the player has.</summary>
    public int GetAmountOfPotions(BuffEffectType effect)
    {
        var amount = 0;
        foreach (var pack in GetPacks(effect))
            amount += GetAmountOfPotionById(pack.Id);
        return amount;
    }

    /// <summary>The player's potions, with one entry for each effect.</summary>
    public IReadOnlyList<PotionInventoryInfo> GetPlayerPotionInventoryList()
    {
        var kinds = new List<PotionInventoryInfo>();
        foreach (var id in inventory.Keys)
            if (GetBuffByID(id) is { EffectType: var kind } && !kinds.Exists(known => known.Type == kind))
                kinds.Add(new(GetBuffIdByEffect(kind, GetAmountOfPotions(kind)), kind, GetAmountOfPotions(kind)));
        return kinds;
    }

    /// <summary>Gives the player this many packs with this id.</summary>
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

    /// <summary>Removes the player's potions at the start of the tutorial.</summary>
    public void RemoveAllPotions()
    {
        inventory.Clear();
        NewBuffsIndicator = 0;
    }

    // The shop.

    /// <summary>Buys a potion. The payment and the potion are saved together.</summary>
    /// <param name="currency">None to use the price from the catalogue.</param>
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

    /// <summary>Converts a potion to an item of the shop.</summary>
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
        var potions = new JsonObject();
        // The player's own come first, because they keep their order.
        foreach (var id in inventory.Keys.Union(catalogue.Keys))
            potions[$"{id}"] = GetAmountOfPotionById(id);
        return SavedRecord.Save(SaveKey, new()
        {
            ["ConstantBoosts"] = new JsonObject { ["XpBoost"] = HasConstantXpBoost, ["GoldBoost"] = HasConstantGoldBoost },
            ["NewBuffsIndicator"] = NewBuffsIndicator,
            [PotionsKey] = potions,
        });
    }

    internal static IEnumerable<Belonging> ListOwned(JsonObject record) =>
    [
        .. from boost in record.Object("ConstantBoosts") ?? [] select new Belonging(boost.Key, boost.Value.AsBool() ? 1 : 0),
        .. from potion in record.Object(PotionsKey) ?? [] select new Belonging($"{RewardType.Potion} {potion.Key}", potion.Value.AsInt()),
    ];

    public void LoadValues(JsonObject? record) => SavedRecord.Load(record, SaveKey, Load);

    void Load(JsonObject record)
    {
        if (record.Object("ConstantBoosts") is { } boosts)
            (HasConstantXpBoost, HasConstantGoldBoost) = (boosts.Bool("XpBoost"), boosts.Bool("GoldBoost"));
        NewBuffsIndicator = Cut.Owned(record.Int("NewBuffsIndicator"));
        if (record.Object(PotionsKey) is not { } potions)
            return;
        inventory.Clear();
        foreach (var (name, amount) in potions)
            if (int.TryParse(name, out var id) && catalogue.ContainsKey(id) && amount.AsInt() > 0)
                inventory[id] = Cut.Owned(amount.AsInt());
    }
}
