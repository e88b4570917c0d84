namespace Skirmora.SwarmLogic;

// The things that the player can buy, and the gifts.
public sealed partial class Balancing
{
    // Offers
    [Fixed] public int StarterPackagePlayerLevelCap = 7;
    [Fixed] public int StarterPackageAvailableHours = 2;
    [Fixed] public int InappSaleDurationInHours = 2;
    [Fixed] public Reward HeroOfferFixedDiscount = new(RewardType.Rubies, 50); // the price of a hero on offer
    public int HeroOfferDurationInMinutes = 360;
    public bool ValidateOffers = true;

    // Chests and offers of the day
    [Authored] public ChestOffer? ChestGold;
    [Authored] public ChestOffer? ChestXp;
    [Authored] public ChestOffer? ChestPowerUp;
    [Authored] public List<DailyOffer> DailyOffers = [];

    // Treasure room
    [Authored] public TreasureChest? MetaChest; // the template for all its chests
    [AtLeast(1)] public List<int> PurchaseSkillCardTiers = [150, 250, 500, 750, 1000, 1250, 1500, 1750, 2000];
    public float MinBonusCardProbIncPerPurchase = 0.1f; // how much each purchase adds to the chance of a bonus card
    public float MaxBonusCardProbIncPerPurchase = 0.2f;
    public int DoubleCardRubyCosts = 5;

    // Videos
    [Authored] public ChestOffer? ChestAd;
    [Authored] public ChestOffer? ChestVideo;
    public int VideoChestAvailableIntervallInMinutes = 360;

    // Daily rewards
    public bool DailyReward7DaysEnabled = true;
    [Fixed]
    public List<Reward> DailyRewards6Days =
    [
        new(RewardType.Rubies, 50),
        new(RewardType.Gold, 500),
        new(RewardType.Rubies, 100),
        new(RewardType.Gold, 1000),
        new(RewardType.Rubies, 75),
        new(RewardType.Rubies, 150),
        new(RewardType.IabItem, 0, "skirmora.pack.freya"),
    ];

    // Free rubies
    [Fixed] public int RubiesForShare = 5;
    [Fixed] public int RubiesForFacebookLike = 20;
    [Fixed] public int RubiesForActivatePush = 5;
    [Fixed] public int RubiesForFacebookConnect = 10;
    public int MaxShareRewardCount = 5;
    [Fixed] public Reward FacebookConnectOneTimeReward = new(RewardType.Gold, 1000);
    public int PreOfferwallStandardRewardDelay = 40; // seconds until the reward for a task is paid
    public bool MoveDonePreOfferwallTasksDown = false;
    public List<PreOfferwallType> PreOfferwallAvailableTasks =
    [
        PreOfferwallType.NativeShareEverywhere,
        PreOfferwallType.ActivatePush,
        PreOfferwallType.FacebookConnect,
        PreOfferwallType.FacebookLike,
        PreOfferwallType.FacebookShare,
        PreOfferwallType.WhatsappShare,
        PreOfferwallType.NativeShare,
        PreOfferwallType.OfferwallFyber,
        PreOfferwallType.OfferwallTapjoy,
    ];
}
