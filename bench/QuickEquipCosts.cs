using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>How long the panel for choosing another card takes to open in a full battle, for a player who has all cards. 5 ms is acceptable.</summary>
static class QuickEquipCosts
{
    const int Times = 200;

    public static void Measure()
    {
        Log.Level = LogLevel.Error;
        Offline.OpenSkirmish();
        Scenes.Current.Add(new UIFeedbackController());
        // Players have always seen cards on the main screen before they enter a battle.
        Scenes.Current.Add(new Canvas { Children = { new SelectedSkills() } });
        foreach (var card in SkillCardController.Instance!.GetAllSkillDatas().Values)
            card.Amount = 1;
        Offline.Pass(1);
        var first = Open();
        var others = Enumerable.Range(0, Times).Select(_ => Open()).Order().ToArray();
        Console.WriteLine($"the first time {first:0.00} ms, then {others[Times / 2]:0.00} ms, one in twenty {others[Times * 19 / 20]:0.00} ms, at worst {others[^1]:0.00} ms");
    }

    static double Open()
    {
        var panels = UIFeedbackController.Instance!;
        if (!SwarmGroupController.Instance!.IsAlive())
            SwarmGroupController.Instance.Respawn(isBot: false, forceRespawn: true);
        var start = Stopwatch.GetTimestamp();
        if (!panels.OpenFeedbackScreen(FeedbackScreen.QuickEquipSkillCard, ActiveSkillType.None))
            throw new InvalidOperationException("The panel doesn't open.");
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Offline.Pass(0.2f);
        panels.CloseAllFeedbackScreens();
        Offline.Pass(0.2f);
        return time;
    }
}
