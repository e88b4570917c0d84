namespace Skirmora.UI;

/// <summary>A card that shows the contents of a chest, regardless of what the player already owns.</summary>
public class UICurrencySkillCard : UISkillCard
{
    public ChestContent? CurrentChestContent { get; private set; }

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, () => InitSkillCard(CurrentChestContent));
    }

    public void InitSkillCard(ChestContent? chestContent)
    {
        CurrentChestContent = chestContent;
        IsPressable = false;
        if (chestContent == null)
            Face.IsEmpty = true;
        else
            Face.Show(chestContent);
    }
}
