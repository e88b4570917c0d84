using static Skirmora.AiTasks;

namespace Skirmora.Tests;

public sealed class BehaviorTreeTests : BattleTest
{
    readonly Shared<float> never = 0, always = 1;

    /// <summary>Starts a tree; it ticks for the first time within a fifth of a second.</summary>
    static BehaviorTree Start(AiTask root)
    {
        var army = Place(10, default).ParentGroup!;
        return Add(new BehaviorTree(new(army, army.AiVision), _ => root));
    }

    [Fact]
    public void ASequenceGoesOnWhereItWaited()
    {
        var root = Sequence("", WillDoAction(always), RandomWait(1, 1), WillDoAction(never));
        Start(root);
        Pass(0.5);
        Assert.Equal(Outcome.Running, root.Outcome);
        var first = root.Children[0].LastTick;
        Pass(0.4);
        Assert.Equal(first, root.Children[0].LastTick);
        Pass(0.6);
        Assert.Equal(Outcome.Failure, root.Children[2].Outcome);
    }

    [Fact]
    public void WhatIsMoreImportantBreaksOffTheRest()
    {
        var alarm = new Shared<float>(0);
        var rest = Sequence("Rest", RandomWait(60, 60));
        var (patient, alert) = (Selector("", WillDoAction(alarm), rest), PrioritySelector("", WillDoAction(alarm), Sequence("", RandomWait(60, 60))));
        Start(patient);
        Start(alert);
        Pass(0.5);
        alarm.Value = 1;
        Pass(0.3);
        Assert.Equal((Outcome.Running, Outcome.Running), (patient.Outcome, rest.Outcome));
        Assert.Equal((Outcome.Success, Outcome.None), (alert.Outcome, alert.Children[1].Outcome));
        Assert.Equal(Outcome.None, alert.Children[1].Children[0].Outcome);
    }

    [Fact]
    public void APriorityCountsMoreThanTheOrder()
    {
        var (first, second, third) = (Sequence("", GetAiTaskPriority(1)), Sequence("", GetAiTaskPriority(2), WillDoAction(never)), RandomWait(60, 60));
        Start(PrioritySelector("", third, first, second));
        Pass(0.3);
        Assert.Equal((Outcome.Success, Outcome.Failure, Outcome.None), (first.Outcome, second.Outcome, third.Outcome));
    }

    [Fact]
    public void ALoopEndsWithWhatRunsBesideIt()
    {
        var root = Parallel("", Not(RandomWait(1, 1)), Repeat(WillDoAction(always)));
        Start(root);
        Pass(0.9);
        Assert.Equal((Outcome.Running, Outcome.Running), (root.Outcome, root.Children[1].Outcome));
        Pass(0.3);
        Assert.Equal((Outcome.Failure, Outcome.None), (root.Outcome, root.Children[1].Outcome));
    }

    [Fact]
    public void AnEventIsHeardOnceAndBringsItsValues()
    {
        var (one, other) = (new Shared<int>(0), new Shared<string>(""));
        var root = EventReceived("OnBump", one, other);
        var tree = Start(root);
        Pass(0.3);
        Assert.Equal(Outcome.Failure, root.Outcome);
        tree.SendEvent("OnBump", 7, "rock");
        tree.SendEvent("OnSomethingElse", 8, "tree");
        Pass(0.2);
        Assert.Equal((Outcome.Success, 7, "rock"), (root.Outcome, one.Value, other.Value));
        Pass(0.2);
        Assert.Equal(Outcome.Failure, root.Outcome);
    }

    [Fact]
    public void ATreeThatIsOffForgetsWhatItWasDoing()
    {
        var root = Sequence("", RandomWait(60, 60));
        var tree = Start(root);
        Pass(0.3);
        tree.IsEnabled = false;
        var ticks = tree.TickCount;
        Pass(1);
        Assert.Equal((Outcome.None, ticks), (root.Outcome, tree.TickCount));
        tree.IsEnabled = true;
        Pass(0.3);
        Assert.Equal(Outcome.Running, root.Outcome);
    }
}
