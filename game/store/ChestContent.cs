namespace Skirmora.Inapp_Billing;

/// <summary>Something that a chest may hold.</summary>
public sealed class ChestContent
{
    /// <summary>A name for the log.</summary>
    public string Name { get; set; } = "";

    /// <summary>The id of the potion, the skill card or the shop item; for a currency any label.</summary>
    public string ProductID { get; set; } = "";
    public RewardType Type { get; set; }

    /// <summary>In per cent; the contents of one chest add up to 100.</summary>
    public int Probability { get; set; }

    /// <summary>The least amount.</summary>
    public int MinValue { get; set; }

    /// <summary>The amount stays below this.</summary>
    public int MaxValue { get; set; }

    /// <summary>The amount that was drawn; 0 before.</summary>
    public int RndValue { get; set; }
}
