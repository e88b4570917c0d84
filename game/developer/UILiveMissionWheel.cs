using static Skirmora.UI.GuiShowDebug;

namespace Skirmora.UI;

/// <summary>Allows developers to start any contest and see its raw scores.</summary>
public sealed class UILiveMissionWheel : Widget
{
    readonly DropDown kinds = new() { Size = new(ColumnWidth, 70) };
    readonly Caption missionText = new("", 32) { Size = new(ColumnWidth, 44) };
    readonly Label scoreText = new() { Size = new(ColumnWidth, 300), Align = Spot.Top, Wraps = true };

    static LiveMissionController Contests => LiveMissionController.Instance!;

    protected override Element Compose()
    {
        kinds.Choices = [.. Contests.Catalogue.Select(static contest => $"{contest.LiveMissionType}")];
        return Column("CONTEST", kinds, Act("START", TriggerLiveMission, "red"), missionText, scoreText);
    }

    protected override void Activated()
    {
        Hear(LiveMissionController.OnLiveMissionStarted, contest => (missionText.Text, scoreText.Text) = ($"{contest.LiveMissionType}", ""));
        Hear(LiveMissionScore.OnLiveMissionScoreChanged, ShowScores);
        Hear(LiveMissionController.OnLiveMissionFinished, (winner, _) => (missionText.Text, scoreText.Text) = ("Winner:", winner));
        missionText.Text = $"{Contests.GetCurrentLiveMissionType()}";
    }

    /// <summary>Starts the selected contest. Only works for the room's master.</summary>
    void TriggerLiveMission()
    {
        if (Multiplayer.Client.Room.IsMaster && kinds.Chosen >= 0)
            Contests.TriggerLiveMission(Enum.Parse<LiveMissionType>(kinds.Choices[kinds.Chosen]));
    }

    void ShowScores(IReadOnlyDictionary<int, int> scores) => scoreText.Text = string.Join('\n', scores.Select(
        static row => $"{SwarmsController.Instance?.GetSwarmGroupByID(row.Key)?.GetPlayerName() ?? "unknown"} : {row.Value}"));
}
