namespace Skirmora.UI;

/// <summary>The menu screens that have their own scenes, each with its name and the tag of its first object.</summary>
/// <remarks>Other values of <see cref="GameScreen"/> are only states, or don't have a screen yet.</remarks>
public static class Screens
{
    public static readonly (GameScreen Screen, string Scene, string Tag, Func<Widget> Make)[] All =
    [
        (GameScreen.Options, "Option_Scene", "OptionScreen", () => new UISettingsScreen()),
        (GameScreen.Upgrades, "Upgrade_Scene", "UpgradeScreen", () => new UIUpgradeScreen()),
        (GameScreen.Forge, "Forge_Scene", "ForgeScreen", () => new GuiForgeMenu()),
        (GameScreen.Shop, "Shop_Scene", "ShopScreen", () => new UIStoreScreen()),
        (GameScreen.Stats, "Stats_Scene", "StatsScreen", () => new UIStatsMenu()),
        (GameScreen.VideoSkillRepair, "Anvil_Scene", "AnvilScreen", () => new GuiVideoMiniGameMenu()),
        (GameScreen.Offerwall, "Offerwall_Scene", "OfferwallScreen", () => new UIOfferwall()),
        (GameScreen.LeagueJoin, "LeagueJoin_Scene", "LeagueScreen", () => new UILeagueJoinScreen()),
        (GameScreen.LeagueInvite, "LeagueInvite_Scene", "LeagueScreen", () => new UILeagueInviteScreen()),
        (GameScreen.LeagueProgression, "LeagueProgression_Scene", "LeagueScreen", () => new UILeagueProgressionScreen()),
        (GameScreen.Clan, "Clan_Scene", "ClanScreen", () => new UIScoresFriendsPanel()),
    ];

    /// <summary>Whether there is a screen for this value.</summary>
    public static bool Have(GameScreen screen) => Array.Exists(All, known => known.Screen == screen) || UpgradeTabs.Have(screen);
}
