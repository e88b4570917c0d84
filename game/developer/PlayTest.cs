using static Skirmora.UI.GuiShowDebug;

namespace Skirmora;

/// <summary>Allows developers to change their progress, purses and matchmaking.</summary>
public sealed class PlayTest : Widget
{
    static NetworkController Network => NetworkController.Instance!;

    protected override Element Compose() => Column(
        "PROGRESS",
        Act("GOLD +5000", ActionAddGold, "green"), Act("GOLD 0", ActionResetGold),
        Act("RUBIES +500", ActionAddRubies, "green"), Act("RUBIES 0", ActionResetRubies),
        Act("LEVEL +1", ActionLevelUpNation, "green"), Act("LEVEL 1", ActionLevelDownNation),
        Act("FORGE 0", ActionResetUpgrades), Act("TUTORIAL", ActionResetTutorial),
        new DeveloperSwitch("MatchMaking", () => Network.IsMatchMakingEnabled, isOn => Network.IsMatchMakingEnabled = isOn),
        new DeveloperSwitch("AutoJoinLeave", () => Network.IsAutoLeaveJoinEnabled, isOn => Network.IsAutoLeaveJoinEnabled = isOn));

    static void ActionAddGold() => Player.Instance!.AddReward(new(RewardType.Gold, 5000));
    static void ActionResetGold() => CurrencyGold.RemoveGold(CurrencyGold.Gold, SinkType.None);
    static void ActionAddRubies() => Player.Instance!.AddReward(new(RewardType.Rubies, 500));
    static void ActionResetRubies() => CurrencyRuby.RemoveRubies(CurrencyRuby.Rubies, SinkType.None);
    static void ActionLevelUpNation() => Level.AddXp(Level.GetXpAmountForLevelUp());
    static void ActionLevelDownNation() => Level.ResetLevel();
    static void ActionResetUpgrades() => UpgradeController.Instance!.ResetAllUpgrades();
    static void ActionResetTutorial() => TutorialController.Instance!.Restart();
}
