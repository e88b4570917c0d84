namespace Skirmora.Inapp_Billing;

/// <summary>A chest: what it may hold and what it costs.</summary>
public class ChestOffer
{
    /// <summary>Also the key of the chest's name among the texts.</summary>
    public string ProductID { get; set; } = "";
    public ChestType ChestType { get; set; } = ChestType.SkillCard;
    public List<ChestContent> ChestContents { get; set; } = [];

    /// <summary>Gold, rubies, a video or nothing.</summary>
    public RewardType CurrencyType { get; set; } = RewardType.Rubies;
    public int Price { get; set; } = 25;
    public Color ChestColor { get; set; }

    /// <summary>The content that was drawn last; -1 for none.</summary>
    public int ChosenContentIndex { get; set; }
}
