namespace Skirmora.UI;

/// <summary>
/// The signs of everything that players meet in more than one place: on the island, in quests, in statistics, in windows. Each thing has one sign,
/// and no other thing has it.
/// </summary>
/// <remarks>Use these names instead of the pictures'. Something new that is shown in more than one place gets its own sign here.</remarks>
public static class Signs
{
    // What players own.
    public const string Gold = "icon/coin", Rubies = "icon/ruby", Globes = "icon/mana", Xp = "icon/glowing-star";
    public const string Cards = "icon/cards", Heroes = "icon/heroes", Friends = "icon/friends";

    /// <summary>The potion that every player knows stands for all of them.</summary>
    public const string Potion = "potion/attack";

    /// <summary>A chest in the treasure room, or one on the way there.</summary>
    public const string Chest = "chest/closed";

    // What stands on the islands has the same look everywhere.
    public const string Camp = "camp", Shrine = "shrine/full", Treasure = "treasure", CardTreasure = "card-treasure/full", RuneStone = "rune-stone/on";
    public const string Bomb = "power-up/bomb", Magnet = "power-up/magnet", PowerStar = "power-up/star";

    // What armies do and suffer.
    public const string Battle = "icon/crossed-swords", Arrows = "icon/bow-and-arrow", Defence = "icon/shield", Soldiers = "icon/viking-head";
    public const string BeatenArmy = "icon/skull", LostArmy = "tombstone";

    /// <summary>What armies score in a battle, including the pot of a contest and what a match adds to a league team's total.</summary>
    public const string Points = "icon/trophy";

    /// <summary>The place among all players of a battle. Whoever leads wears this crown.</summary>
    public const string Rank = "icon/crown";

    public const string Contest = "icon/postal-horn", WonContest = "icon/1st-place-medal";
    public const string League = "league/all";

    /// <summary>A competition of the server's owner.</summary>
    public const string Competition = "icon/laurels";

    /// <summary>The same sign for a window, where it is much larger. Not every sign has one.</summary>
    public static string Large(string sign) => sign.Replace("icon/", "sign/");
}
