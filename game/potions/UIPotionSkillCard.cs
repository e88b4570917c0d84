namespace Skirmora.UI;

/// <summary>A potion as a card. A press chooses it.</summary>
public sealed class UIPotionSkillCard : UISkillCard
{
    Buff? currentBuff;

    /// <summary>Shows one potion, whatever the player has.</summary>
    bool isOfOther;

    /// <summary>The player has chosen a potion.</summary>
    public static Signal<Buff> OnPotionCardSelected { get; } = new();

    protected override void Created()
    {
        HearWhenOn(OnPotionCardSelected, chosen => SetSelected(chosen.Id == currentBuff?.Id));
        HearWhenOn(BuffController.OnPotionAddToInventory, ShowAmount);
        HearWhenOn(Texts.OnLanguageChanged, () => InitSkillCard(currentBuff, isOfOther));
    }

    /// <param name="setDummyAmount">Shows one potion, whatever the player has.</param>
    public void InitSkillCard(Buff? buff, bool setDummyAmount)
    {
        (currentBuff, isOfOther) = (buff, setDummyAmount);
        IsPressable = buff != null && !setDummyAmount;
        if (buff == null)
        {
            Face.IsEmpty = true;
            return;
        }
        Face.Show(buff);
        // There the card is too small for its name, and the bottle says it.
        Face.Title.IsActiveSelf = !isOfOther;
        if (!isOfOther)
            ShowAmount();
    }

    void ShowAmount()
    {
        if (currentBuff == null || isOfOther)
            return;
        var amount = BuffController.Instance?.GetAmountOfPotions(currentBuff.EffectType) ?? 0;
        ChangeAmount(amount);
        Face.SetSpent(amount == 0);
    }

    public override void ActionAddSkill() => ActionSelectCard();

    public void ActionSelectCard()
    {
        if (currentBuff != null)
            OnPotionCardSelected.Raise(currentBuff);
        QuickPunchHighlightCard();
    }
}
