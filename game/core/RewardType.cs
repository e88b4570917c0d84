namespace Skirmora;

/// <summary>What a <see cref="Reward"/> gives. The numbers are saved.</summary>
public enum RewardType
{
    None = 0,
    Gold = 1,
    Rubies = 2,
    XP = 3,

    /// <summary>The value is the potion's id.</summary>
    Potion = 5,

    /// <summary>The payload is the product id of a shop item.</summary>
    IabItem = 6,
    VideoAd = 7,
    Skill = 8,
    Globes = 9,
    Points = 10,
}
