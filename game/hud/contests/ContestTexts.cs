namespace Skirmora.UI;

/// <summary>What the player reads about a contest.</summary>
static class ContestTexts
{
    public static string Title(LiveMissionType type) => Texts.Get($"LiveMission.{type}.Title");

    /// <summary>What the player's army has to do now.</summary>
    public static string Goal(LiveMission contest) => contest switch
    {
        LiveMissionLastManStanding last when !last.IsIn(Own) => Texts.Get("LiveMission.LastManStanding.SpectatorMode"),
        LiveMissionGoldenGoat goat when goat.CurrentGoldGoatPlayerId == Own => Texts.Get("LiveMission.GoldenGoat.Flee"),
        _ => Texts.Get($"LiveMission.{contest.LiveMissionType}.Desc"),
    };

    /// <summary>How far the player's army is, in a few letters.</summary>
    public static string Standing(LiveMission contest) => contest switch
    {
        LiveMissionLastManStanding last => Texts.Get("LiveMission.LastManStanding.Left", last.CountLeft()),
        LiveMissionGoldenGoat goat when goat.CurrentGoldGoatPlayerId != Own =>
            Helpers.GetPlayerNameWithoutId(SwarmsController.Instance?.GetSwarmGroupByID(goat.CurrentGoldGoatPlayerId)?.GetPlayerName() ?? ""),
        LiveMissionGoldenGoat => "",
        _ => Phrase.Of($"{contest.LiveMissionScore.Of(Own)}/{contest.LiveMissionData.TargetValue}"),
    };

    static int Own => Multiplayer.Client.LocalPlayer.Actor;
}
