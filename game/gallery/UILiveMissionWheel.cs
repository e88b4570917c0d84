namespace Skirmora.UI;

/// <summary>Lets developers begin any contest and read its raw scores.</summary>
public sealed class UILiveMissionWheel : Widget
{
    readonly DropDown kinds = new() { Anchor = Spot.Top, Place = new(0, -20), Size = new(420, 70) };
    readonly Label scoreText = new() { Anchor = Spot.Bottom, Place = new(0, 20), Size = new(420, 300), Wraps = true };

    protected override Element Compose() => new Image("panel/tip")
    {
        Anchor = Spot.Left,
        Place = new(20, -60),
        Size = new(460, 520),
        Children = { scoreText, new TextButton("red", "START") { Place = new(0, 110), Size = new(420, 90), OnClick = TriggerLiveMission }, kinds },
    };

    protected override void Activated()
    {
        Hear(LiveMissionScore.OnLiveMissionScoreChanged, ShowScores);
        kinds.Choices = [.. LiveMissionController.Instance!.Catalogue.Select(contest => $"{contest.LiveMissionType}")];
    }

    void TriggerLiveMission() => LiveMissionController.Instance!.TriggerLiveMission(Enum.Parse<LiveMissionType>(kinds.Choices[kinds.Chosen]));

    void ShowScores(IReadOnlyDictionary<int, int> scores) => scoreText.Text = string.Join('\n', scores.Select(
        row => $"{SwarmsController.Instance?.GetSwarmGroupByID(row.Key)?.GetPlayerName() ?? "unknown"} : {row.Value}"));
}
