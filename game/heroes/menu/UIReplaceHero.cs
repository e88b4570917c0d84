namespace Skirmora.UI.Feedback;

/// <summary>Asks whether to replace a leader who cost globes and still has time left.</summary>
public sealed class UIReplaceHero : UIFeedbackPanelBase
{
    readonly CardFace leader = new() { LocalScale = new(0.72f) };
    Question? window;
    Hero? next;
    Action replace = static () => { };

    protected override Element ComposeWindow()
    {
        window = new("Panel.ReplaceHero", leader);
        window.Offer("red", "Button.ReplaceHero", ActionReplace);
        window.Offer("green", "Button.Cancel", ActionClose);
        return window;
    }

    /// <summary>Replaces the leader, but asks the player first if that would waste globes.</summary>
    public static void AskFor(Hero next, int stars, Action replace)
    {
        if (Leadership.GetPaidLeader(next, stars) == null)
            replace();
        else
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ReplaceHero, next, replace);
    }

    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not Hero hero || Player.Instance?.CurrentNation?.ChosenHero == null)
            return false;
        (next, replace) = (hero, param2 as Action ?? (() => Leadership.Use(hero)));
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        if (Player.Instance?.CurrentNation is not { ChosenHero: { } paid } nation || next is not { } hero)
            return;
        leader.Show(paid);
        window!.Text.Text = Texts.Get(
            paid == hero ? "Panel.ReplaceHero.Stars" : "Panel.ReplaceHero.Text",
            Helpers.GetLocalizedHeroName(paid.Id),
            Helpers.GetRichTextTimerFromTimeSpan(nation.HeroTimer.GetTimeLeft(), textSizeUnits: 38),
            Helpers.GetLocalizedHeroName(hero.Id));
    }

    void ActionReplace()
    {
        ActionClose();
        replace();
    }
}
