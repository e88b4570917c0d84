namespace Skirmora.UI;

/// <summary>
/// Lets the player get an upgrade or a hero's skill immediately, by paying its price in gold and watching a video. The gold is taken after the video.
/// Skills and some upgrades last for only one battle.
/// </summary>
public static class Rental
{
    /// <summary>Raised when the gold is taken, before the player gets the upgrade or skill and the game is saved.</summary>
    public static Signal OnRented { get; } = new();

    /// <summary>Whether the match that is ending counts as a battle, so that anything rented for one battle expires.</summary>
    public static bool HasHadBattle => MatchRules.Now.IsRanked && LeaderboardController.Instance is not { WasOverAtOnce: true };

    /// <summary>Whether there is any upgrade or hero skill that the player can rent now or soon, or has rented.</summary>
    public static bool IsAnythingLeft =>
        UpgradeController.Instance?.GetArmyUpgrades().Any(IsLeft) == true
        || HeroSkillController.IsHeroLogicUnlocked()
        && Player.Instance?.CurrentNation?.GetOfferedHeroes().SelectMany(hero => hero.GetHeroSkills()).Any(IsLeft) == true;

    static bool IsLeft(ArmyUpgrade upgrade) =>
        UpgradeOffer.Of(upgrade, isSmithBusy: false).Why is UpgradeOffer.Reason.ForSale or UpgradeOffer.Reason.UnderWay or UpgradeOffer.Reason.Rented;

    static bool IsLeft(HeroSkill skill) => skill is { LockState: LockState.Unlocked, SkillState: not (SkillState.Done or SkillState.Premium) };

    public static void Offer(ArmyUpgrade upgrade)
    {
        if (UpgradeController.Instance?.GetOffer(upgrade).GoldWithFilm is { } price)
            Offer(Texts.Get(upgrade.Title), upgrade.Picture, price, upgrade.IsNextForOneBattle, () => UpgradeController.Instance?.RentUpgrade(upgrade) == true);
    }

    public static void Offer(HeroSkill skill) =>
        Offer(Texts.Get(skill.NameKey), skill.Picture, skill.UnlockPrice, isForOneBattle: true, () => HeroSkillController.Instance?.RentHeroSkillUpgrade(skill) == true);

    static void Offer(string name, Picture? picture, int price, bool isForOneBattle, Func<bool> rent)
    {
        var thing = isForOneBattle ? Texts.Get("Film.ForOneBattle", name) : name;
        if (Purses.HasOrTell(new(RewardType.Gold, price)))
            AdsController.Instance?.ShowRewardedAd(Texts.Get("Film.Pays.Rental", thing, price), picture, () =>
            {
                if (rent())
                    UIFeedbackController.Instance?.Find<UIRentalReady>().Open(thing, picture);
            });
    }
}
