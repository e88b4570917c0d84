using static Skirmora.UI.GuiShowDebug;

namespace Skirmora;

/// <summary>Allows developers to switch between the phases of a league, and to save the game to the server or load it from there.</summary>
public sealed class CloudTest : Widget
{
    protected override Element Compose() => Column(
        "SERVER",
        Act("SAVE", ActionTestCloudSave), Act("SYNC", ActionTestCloudLoad),
        Act("LEAGUE: JOIN", () => LeagueController.TestLeagueState(Phase.Joining)),
        Act("LEAGUE: INVITE", () => LeagueController.TestLeagueState(Phase.Prewarm)),
        Act("LEAGUE: PLAY", () => LeagueController.TestLeagueState(Phase.Playing)),
        Act("LEAGUE: END", () => LeagueController.TestLeagueState(Phase.Ended)));

    static void ActionTestCloudSave() => SaveController.Instance!.Save();
    static void ActionTestCloudLoad() => SaveController.Instance!.SyncCloudSave();
}
