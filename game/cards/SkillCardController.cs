using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Manages the player's skill cards: how many copies there are of each, how worn out they are, and which two go into battle.</summary>
public sealed partial class SkillCardController : Component
{
    const string SaveKey = "SkillCardSave", CardsKey = "SkillCardInventory";

    /// <summary>The default cards of bots: arrows and split.</summary>
    static readonly int[] BotSkills = [1010, 1030];

    // The card that the player receives in the tutorial, and the dialog after which they receive it.
    const int TutorialCard = 1051;
    const int DialogWithCard = 6;

    /// <summary>The cards by id, in the order of the catalogue.</summary>
    readonly OrderedDictionary<int, ActiveSkillData> allSkillDatas = [];

    /// <summary>The cards for the heroes' skills, by id.</summary>
    readonly OrderedDictionary<int, ActiveSkillData> allHeroSkillDatas = [];

    readonly ActiveSkillData[] selected;

    public SkillCardController()
    {
        var catalogue = Content.ReadJson("data/cards.json");
        Fill(allSkillDatas, catalogue.List("ActiveSkills"));
        Fill(allHeroSkillDatas, catalogue.List("HeroSkills"));
        Skills = [.. allSkillDatas.Values.Select(card => card.SkillType).Where(skill => skill != ActiveSkillType.None).Distinct()];
        selected = [Empty, Empty];
    }

    static void Fill(OrderedDictionary<int, ActiveSkillData> cards, JsonArray? rows)
    {
        foreach (var card in (rows ?? []).Select(ActiveSkillData.Parse))
            cards.TryAdd(card.Id, card);
    }

    public static Signal<ActiveSkillData> OnSkillCardAmountChanged { get; } = new();

    /// <summary>Raised with true when a card was put into a slot, and with false when it was removed.</summary>
    public static Signal<ActiveSkillData, bool> OnSkillCardSelectionStateChanged { get; } = new();

    public static SkillCardController? Instance { get => field.OrNone(); private set; }

    /// <summary>The skills that have cards, in the order of the catalogue.</summary>
    public IReadOnlyList<ActiveSkillType> Skills { get; }

    /// <summary>The card that stands for an empty slot.</summary>
    ActiveSkillData Empty => allSkillDatas[0];

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(GameController.OnMatchEnded, ReplaceSpentCards);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(CharacterDialog.OnTutorialDialogClosed, HandleOnTutorialDialogClosed);
        Hear(TimeController.OnTickAction, FinishUpgradesDue);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
    }

    void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        if (dialogIndex == DialogWithCard)
            AddSkillCardToInventory(TutorialCard, 1, refillHealth: false);
    }

    /// <summary>The card with this id; the empty card if there is none.</summary>
    public ActiveSkillData GetSkillDataById(int id) => allSkillDatas.GetValueOrDefault(id) ?? Empty;

    /// <summary>The card of a hero's skill with this id; the empty card if there is none.</summary>
    public ActiveSkillData GetHeroSkillDataById(int id) => allHeroSkillDatas.GetValueOrDefault(id) ?? Empty;

    /// <summary>The card of this hero's skill with this many stars; the empty card if there is none.</summary>
    public ActiveSkillData GetHeroSkillDataByHeroId(int heroId, int stars) =>
        allHeroSkillDatas.Values.FirstOrDefault(card => (int)card.SkillType == heroId && card.Stars == stars) ?? Empty;

    /// <summary>The first card in the catalogue with this skill.</summary>
    public ActiveSkillData? GetActiveSkillData(ActiveSkillType type) => allSkillDatas.Values.FirstOrDefault(card => card.SkillType == type);

    public IReadOnlyDictionary<int, ActiveSkillData> GetAllSkillDatas() => allSkillDatas;

    /// <summary>The default cards of bots in this match.</summary>
    public static IReadOnlyList<int> GetRandomBotsSkillsIds() => MatchRules.Now.DoBotsSpar ? [] : BotSkills;

    /// <summary>How long it takes to upgrade a card. In the tutorial, this is the same for all cards.</summary>
    public static TimeSpan UpgradeTimeOf(ActiveSkillData card) =>
        TutorialController.IsInTutorial ? TimeSpan.FromHours(2) : TimeSpan.FromSeconds(card.UpgradeDurationInSeconds);

    public bool AddSkillCardToInventory(int skillCardId, int amount, bool refillHealth)
    {
        if (!allSkillDatas.TryGetValue(skillCardId, out var card))
            return false;
        // If the player had no copies left, the stored health belongs to the last copy, which is gone.
        if (refillHealth || card.Amount == 0)
            card.Health = ActiveSkillData.MaxHealth;
        card.Amount += amount;
        OnSkillCardAmountChanged.Raise(card);
        return true;
    }

    public bool RemoveSkillCardFormInventory(int skillCardId)
    {
        if (!allSkillDatas.TryGetValue(skillCardId, out var card) || card.Amount < 1)
            return false;
        card.Amount--;
        card.Health = ActiveSkillData.MaxHealth;
        OnSkillCardAmountChanged.Raise(card);
        return true;
    }

    /// <summary>Removes all cards, because the tutorial begins without any.</summary>
    public void RemoveAllSkillCards()
    {
        foreach (var card in allSkillDatas.Values)
        {
            (card.Amount, card.Health) = (0, ActiveSkillData.MaxHealth);
            card.FinishUpgrade();
        }
        foreach (var card in selected.Where(static card => card.Id != 0).ToArray())
            RemoveSkillFromSelection(card);
    }

    // The two slots.

    /// <summary>Whether both slots hold a card.</summary>
    public bool HasEquipedSkills() => Array.TrueForAll(selected, static card => card.SkillType != ActiveSkillType.None);

    /// <summary>Whether the card can be put into a slot: there is a free one, the player has the card, and no other slot has the same skill.</summary>
    public bool CanAddSkill(ActiveSkillData skillData) =>
        !HasEquipedSkills() && skillData.Amount > 0 && Array.TrueForAll(selected, card => card.SkillType != skillData.SkillType);

    /// <summary>Puts a card into the first free slot, if that is allowed.</summary>
    public void AddSkillToSelection(ActiveSkillData skillData)
    {
        if (CanAddSkill(skillData))
            Select(Array.IndexOf(selected, Empty), skillData);
    }

    void Select(int slot, ActiveSkillData card)
    {
        selected[slot] = card;
        OnSkillCardSelectionStateChanged.Raise(card, true);
    }

    public void RemoveSkillFromSelection(ActiveSkillData skillData)
    {
        selected.AsSpan().Replace(skillData, Empty);
        OnSkillCardSelectionStateChanged.Raise(skillData, false);
    }

    /// <summary>The slot whose card has this skill or, for None, the first free slot; -1 if there is none.</summary>
    public int FindSlot(ActiveSkillType skill) => Array.FindIndex(selected, card => card.SkillType == skill);

    /// <summary>During a battle, puts another card into a slot, whether that holds one or not.</summary>
    public void ReplaceSkillFromSelection(int slot, int skillID)
    {
        if (selected[slot] is { Id: not 0 } old)
        {
            selected[slot] = Empty;
            SwarmGroupController.Instance?.SendRemoveActiveSkill(old.SkillType);
        }
        var card = GetSkillDataById(skillID);
        if (CanAddSkill(card))
            Select(slot, card);
        if (IsSkillCardSelected(card))
            SwarmGroupController.Instance?.QuickEquipActiveSkill(skillID);
        Remember();
        AnalyticsController.Instance?.LogEvent("SkillCardBroken", ("Type", $"{card.SkillType}*{card.Stars}"));
    }

    public bool IsSkillCardSelected(ActiveSkillData cardData) => selected.Contains(cardData);

    /// <summary>The cards in the two slots.</summary>
    public IReadOnlyList<ActiveSkillData> GetCurrentSelectedSkillCards() => selected;

    /// <summary>The card with this skill in one of the slots; null if there is none.</summary>
    public ActiveSkillData? GetCurrentActiveSkillData(ActiveSkillType type) => Array.Find(selected, card => card.Id != 0 && card.SkillType == type);

    /// <summary>
    /// Empties slots whose card the player doesn't have any more, or puts the upgraded card there. Does nothing during a battle, because the army
    /// keeps the cards that it started with.
    /// </summary>
    void ReplaceSpentCards()
    {
        if (GameController.Instance is { CurrentMatch: not GameController.MatchState.None })
            return;
        foreach (var spent in selected.Where(static card => card is { Id: not 0, Amount: 0 }).ToArray())
            Replace(spent);
    }

    void Replace(ActiveSkillData spent)
    {
        var slot = Array.IndexOf(selected, spent);
        RemoveSkillFromSelection(spent);
        if (FollowUpgrade(spent) is { Amount: > 0 } better)
            Select(slot, better);
    }

    /// <summary>The card itself or, if the player has no copies left, its upgrade.</summary>
    ActiveSkillData FollowUpgrade(ActiveSkillData card) => card.Amount > 0 ? card : GetUpgradeOf(card);

    public JsonObject SaveValues() => SavedRecord.WriteAndReturn(SaveKey, Write);

    /// <summary>Stores the cards. Writes the JSON without creating nodes, because this runs each time a card is used in battle.</summary>
    public void Remember() => SavedRecord.Write(SaveKey, Write);

    void Write(Utf8JsonWriter record)
    {
        record.WriteStartObject(CardsKey);
        for (var i = 0; i < allSkillDatas.Count; i++)
            allSkillDatas.GetAt(i).Value.Save(record);
        record.WriteEndObject();
        record.WriteStartArray("SelectedSkillCards");
        foreach (var card in selected)
            record.WriteNumberValue(card.Id);
        record.WriteEndArray();
        TreasureRoomController.Save(record);
    }

    /// <summary>The player's cards. An upgrade that is paid for counts as finished, because it only needs time.</summary>
    internal static IEnumerable<Belonging> ListOwned(JsonObject record)
    {
        foreach (var (name, card) in record.Object(CardsKey) ?? [])
        {
            var (id, amount) = (int.TryParse(name, out var number) ? number : 0, card.Int("Amount"));
            if (card.Bool("IsUpgrading") && Instance is { } cards)
            {
                var upgrade = cards.GetUpgradeOf(cards.GetSkillDataById(id)).Id;
                amount -= upgrade != id && amount > 0 ? 1 : 0;
                yield return Belonging.Of(RewardType.Skill, upgrade, 1);
            }
            yield return Belonging.Of(RewardType.Skill, id, amount);
        }
    }

    public void LoadValues(JsonObject? record)
    {
        // If a record is given, it is from another machine, and replaces the cards in the slots, too.
        if (record != null)
            foreach (var card in selected.Where(static card => card.Id != 0).ToArray())
                RemoveSkillFromSelection(card);
        SavedRecord.Load(record, SaveKey, Load);
    }

    void Load(JsonObject record)
    {
        TreasureRoomController.LoadValues(record);
        var cards = record.Object(CardsKey);
        foreach (var card in allSkillDatas.Values)
            card.LoadSaveData(cards.Object($"{card.Id}"));
        // Put each card back into its old slot, so that the same key on the keyboard still triggers it.
        var ids = record.List("SelectedSkillCards") ?? [];
        for (var slot = 0; slot < Math.Min(ids.Count, selected.Length); slot++)
            if (FollowUpgrade(GetSkillDataById(ids[slot].AsInt())) is var card && selected[slot] == Empty && CanAddSkill(card))
                Select(slot, card);
    }
}
