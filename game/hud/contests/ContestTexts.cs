namespace Skirmora.UI;

/// <summary>Texts about a contest for the player.</summary>
static class ContestTexts
{
    public static string Title(LiveMissionType type) => Texts.Get($"LiveMission.{type}.Title");

    /// <summary>What the player's army has to do now.</summary>
    public static string Goal(LiveMission contest) => contest.GoalOf(Own);

    /// <summary>The progress of the player's army, in a few characters.</summary>
    public static string Standing(LiveMission contest) => contest.StandingOf(Own);

    static int Own => Multiplayer.Client.LocalPlayer.Actor;
}
