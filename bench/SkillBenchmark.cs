using BenchmarkDotNet.Attributes;

namespace Skirmora.Bench;

/// <summary>
/// A physics step of a battle in which eight armies use all skills whenever they can, beside one in which nobody does: at most half as long
/// again, and no garbage but messages.
/// </summary>
[MemoryDiagnoser]
public class SkillBenchmark
{
    static readonly int[][] Cards = [[1012, 1022], [1042, 1032], [1052, 1062]];

    [Params(false, true)]
    public bool UsesSkills { get; set; }

    [GlobalSetup]
    public void Build()
    {
        Offline.OpenSkirmish();
        Balancing.Instance.RoundTimeInSeconds = 1_000_000;
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        for (var i = 0; i < armies.Count; i++)
            Prepare(armies[i], Cards[i % Cards.Length]);
        Offline.Pass(30);
    }

    static void Prepare(SwarmGroupController army, int[] cards)
    {
        foreach (var skill in army.GetActiveSkills().ToArray())
            army.SendRemoveActiveSkill(skill.Type);
        foreach (var card in cards)
            army.QuickEquipActiveSkill(card);
        // Nobody falls, so that both battles stay as large.
        army.GetSwarms()[0].AddBoids(400);
    }

    [Benchmark]
    public void Step()
    {
        if (UsesSkills)
            UseAll();
        App.Frame(Time.Step);
    }

    static void UseAll()
    {
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        for (var i = 0; i < armies.Count; i++)
            for (var j = 0; j < armies[i].GetActiveSkills().Count; j++)
                armies[i].GetActiveSkills()[j].UseSkill(armies[(i + 1) % armies.Count].GetGroupCenter());
    }
}
