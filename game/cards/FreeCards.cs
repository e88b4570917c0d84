namespace Skirmora;

/// <summary>
/// Gives the player cards for nothing, as long as there is neither a treasure room nor a menu for them: each skill with one star, and a new
/// card for each that broke in the last battle.
/// </summary>
public sealed class FreeCards(SkillCardController cards) : Component
{
    static readonly ActiveSkillType[] First = [ActiveSkillType.Split, ActiveSkillType.Dragon];

    public static FreeCards? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, FillSlots);
        Hear(GameController.OnMatchEnded, FillSlots);
    }

    void FillSlots()
    {
        for (var slot = 0; slot < First.Length && !TutorialController.IsInTutorial; slot++)
            if (cards.GetCurrentSelectedSkillCards()[slot].Id == 0)
                Give((ActiveSkillType)Settings.Int(KeyOf(slot), (int)First[slot]));
        cards.SaveValues();
    }

    /// <summary>Puts the next skill into a slot.</summary>
    public void Change(int slot)
    {
        var (old, other) = (cards.GetCurrentSelectedSkillCards()[slot], cards.GetCurrentSelectedSkillCards()[1 - slot]);
        var next = old.SkillType;
        do
            next = cards.Skills.SkipWhile(skill => skill != next).Skip(1).FirstOrDefault(cards.Skills[0]);
        while (next == other.SkillType);
        cards.RemoveSkillFromSelection(old);
        Give(next);
        Settings.SetInt(KeyOf(slot), (int)next);
        cards.SaveValues();
    }

    void Give(ActiveSkillType skill)
    {
        if (cards.GetActiveSkillData(skill) is not { } card)
            return;
        if (card.Amount == 0)
            cards.AddSkillCardToInventory(card.Id, 1, refillHealth: true);
        cards.AddSkillToSelection(card);
    }

    /// <summary>A card that breaks leaves its slot, which still knows what was there.</summary>
    static string KeyOf(int slot) => $"FreeCard{slot + 1}";
}
