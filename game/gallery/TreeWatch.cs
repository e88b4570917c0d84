using System.Text;

namespace Skirmora;

/// <summary>
/// Shows the state of the bot closest to the middle of the view: its swarms, and its behaviour tree with the result of each task.
/// Lines show where all bots are going, and their colours show why. T switches this on and off.
/// </summary>
public sealed class TreeWatch : Component, IFrame
{
    readonly Label label = new() { FontSize = 18, Outline = Tone.Ink, Anchor = Spot.TopLeft, Align = Spot.TopLeft, Place = new(16, -16) };
    readonly Canvas canvas;
    readonly StringBuilder text = new();

    public TreeWatch() => canvas = new("tree") { IsActiveSelf = false, IsOpenToPresses = false, Components = { new DebugLines() }, Children = { label } };

    protected override void Created() => Object.Children.Add(canvas);

    void IFrame.Frame()
    {
        if (Input.WentDown(Key.T))
            canvas.IsActiveSelf = !canvas.IsActiveSelf;
        if (!canvas.IsActiveSelf || FindBot() is not { AiVision.MainAiBehaviorTree: { Root: { } root } tree } bot)
            return;
        text.Clear().AppendLine($"{bot.GetPlayerName()}, {bot.AiStrength}");
        foreach (var swarm in bot.GetSwarms())
            text.AppendLine($"{swarm.BoidCount} soldiers, {swarm.CurrentSwarmState} ({swarm.CurrentSubSwarmState})");
        Write(root, tree.TickCount, depth: 0);
        label.Text = text.ToString();
    }

    static SwarmGroupController? FindBot() => SwarmsController.Instance?.GetAllSwarmGroups()
        .Where(army => army.IsAlive() && army.AiVision.Status == AiVision.AiStatus.On)
        .MinBy(army => Vector3.Distance(army.GetGroupCenter(), Camera.Main?.Center ?? default));

    void Write(AiTask task, int tick, int depth)
    {
        var color = task switch
        {
            _ when task.LastTick < tick => "8090a0",
            { Outcome: Outcome.Running } => "ffe066",
            { Outcome: Outcome.Success } => "80f080",
            _ => "ff9080",
        };
        text.AppendLine($"<color=#{color}>{new string(' ', depth * 4)}{task.Name}</color>");
        for (var i = 0; i < task.Children.Count && task.LastTick == tick; i++)
            Write(task.Children[i], tick, depth + 1);
    }
}
