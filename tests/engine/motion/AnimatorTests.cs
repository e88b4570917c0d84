namespace Skirmora.Engine.Tests;

public class AnimatorTests : EngineTest
{
    readonly List<string> lines = [];
    readonly SceneObject badge = new("badge");
    readonly Animator animator;

    public AnimatorTests()
    {
        animator = new Animator
        {
            States =
            {
                new("Idle") { Trigger = "StartIdle", Transitions = { new("Strong") { When = animator => animator.Is("IsStrong"), Seconds = 0.1f } } },
                new("LevelUp", () => badge.Sequence().Then(badge.TurnTo(90, 0.2f)).At(0.1f, () => lines.Add("swap")))
                {
                    Trigger = "StartLevelUp",
                    Next = "Idle",
                },
                new("Strong", () => badge.Tween(0, 1, 0.1f, _ => { }).OnStart(() => lines.Add("glow")).Repeat())
                {
                    Trigger = "StartStrong",
                    Transitions = { new("Idle") { Trigger = "Calm", When = animator => animator.Value("Anger") < 0.5f } },
                },
            },
        };
        badge.Components.Add(animator);
        Scenes.Current.Add(badge);
    }

    [Fact]
    public void AStatePlaysItsTweenAndPassesToTheNext()
    {
        Assert.True(animator.IsReady);
        animator.Trigger("StartLevelUp");
        Assert.Equal("Idle", animator.State);
        Frames(2);
        Assert.Equal("LevelUp", animator.State);
        Assert.Empty(lines);
        Frames(3);
        Assert.Equal((90, "LevelUp"), (badge.LocalAngle, animator.State));
        App.Frame();
        Assert.Equal("Idle", animator.State);
        Assert.Equal(["swap"], lines);
    }

    [Fact]
    public void ItsOwnTriggerStartsAStateAnewUnlessItIsEndless()
    {
        animator.Trigger("StartLevelUp");
        Frames(4);
        animator.Trigger("StartLevelUp");
        Frames(4);
        Assert.Equal(["swap", "swap"], lines);

        lines.Clear();
        animator.Trigger("StartStrong");
        Frames(2);
        animator.Trigger("StartStrong");
        Frames(2);
        Assert.Equal(["glow"], lines);
    }

    [Fact]
    public void TransitionsWaitForTheirConditions()
    {
        animator.Set("IsStrong", true);
        Frames(2);
        Assert.Equal("Idle", animator.State);
        App.Frame();
        Assert.Equal("Strong", animator.State);

        animator.Set("IsStrong", false);
        animator.Set("Anger", 0.9f);
        animator.Trigger("Calm");
        App.Frame();
        Assert.Equal("Strong", animator.State);
        // The trigger "Calm" waits until the anger is low enough. Here it is cancelled before the next frame.
        animator.Set("Anger", 0.1f);
        animator.Untrigger("Calm");
        App.Frame();
        Assert.Equal("Strong", animator.State);
        animator.Trigger("Calm");
        App.Frame();
        Assert.Equal("Idle", animator.State);
    }

    [Fact]
    public void SwitchedOffItRestsAndAReturningObjectBeginsAnew()
    {
        animator.Trigger("StartLevelUp");
        Frames(2);
        var angle = badge.LocalAngle;
        animator.IsEnabled = false;
        animator.Speed = 2;
        Assert.False(animator.IsReady);
        Frames(9);
        Assert.Equal(("LevelUp", angle), (animator.State, badge.LocalAngle));
        animator.IsEnabled = true;
        Frames(2);
        Assert.Equal(90, badge.LocalAngle);

        animator.Trigger("StartStrong");
        badge.IsActiveSelf = false;
        badge.IsActiveSelf = true;
        Frames(2);
        Assert.Equal("Idle", animator.State);
    }
}
