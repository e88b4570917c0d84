namespace Skirmora.UI;

/// <summary>A card with a potion. Clicking the card selects the potion.</summary>
public sealed class UIPotionSkillCard : UISkillCard
{
    Buff? currentBuff;

    /// <summary>Whether the potion is another army's. The card then shows no number, and can't be pressed.</summary>
    bool isOfOther;

    /// <summary>Raised when the player selects a potion.</summary>
    public static Signal<Buff> OnPotionCardSelected { get; } = new();

    protected override void Created()
    {
        HearWhenOn(OnPotionCardSelected, chosen => SetSelected(chosen.Id == currentBuff?.Id));
        HearWhenOn(BuffController.OnPotionAddToInventory, ShowAmount);
        HearWhenOn(Texts.OnLanguageChanged, () => InitSkillCard(currentBuff, isOfOther));
    }

    /// <param name="setDummyAmount">Whether the potion is another army's. The card then shows no number, and can't be pressed.</param>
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
        // The card for another army's potion is too small for a name.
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
