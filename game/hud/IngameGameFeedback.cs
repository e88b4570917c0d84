using static Skirmora.Enums;

namespace Skirmora.UI;

/// <summary>
/// A text above a swarm that says what is happening to it, such as hiding. If there are two things to show, the more important one wins.
/// </summary>
public sealed class IngameGameFeedback : Widget
{
    /// <summary>Seconds among trees after which a swarm counts as hiding, and not just as walking past.</summary>
    const float HidingTime = 0.6f;

    readonly Caption textFeedback = new("", 34) { Place = new(0, 90), Size = new(400, 46), Alpha = 0 };
    UIIngameFeedback lastIngameFeedback = UIIngameFeedback.Idle;

    SwarmController? Swarm => Object.GetInParents<SwarmController>();

    protected override Element Compose() => textFeedback;

    protected override void Created()
    {
        Hear(SwarmController.OnShowHideSwarm, HandleOnShowHideSwarm);
        Hear(ActiveSkillRangeAttack.OnRangeAttackInitialized, HandleOnRangeAttackInitialized);
        Hear(ActiveSkillRangeAttack.OnRangeAttackAborted, HandleOnRangeAttackAborted);
        Hear(ActiveSkillRangeAttack.OnRangeAttackFired, HandleOnRangeAttackFired);
        // The army may have started aiming before it was first seen.
        if (Swarm?.ParentGroup?.GetCurrentSwarmState() == SwarmController.SwarmState.RangeAttack)
            SetFeedback(UIIngameFeedback.RangeAttack);
    }

    /// <summary>Hides the text, which will be outdated when the app resumes.</summary>
    protected override void AppPaused() => ResetFeedback(lastIngameFeedback);

    void HandleOnShowHideSwarm(SwarmController swarm, bool isHidden)
    {
        // Don't reveal where others are hiding.
        if (swarm != Swarm || !swarm.IsOwnPlayerSwarm)
            return;
        Cancel(SayHidden);
        if (isHidden)
            After(HidingTime, SayHidden);
        else
            ResetFeedback(UIIngameFeedback.Invisible);
    }

    Action SayHidden => field ??= () => SetFeedback(UIIngameFeedback.Invisible);

    void HandleOnRangeAttackInitialized(int groupID, bool isMine, bool isPlayerGroup)
    {
        if (groupID == Swarm?.GetGroupId())
            SetFeedback(UIIngameFeedback.RangeAttack);
    }

    void HandleOnRangeAttackAborted(int groupID, bool isMine, bool isPlayerGroup)
    {
        if (groupID == Swarm?.GetGroupId())
            ResetFeedback(UIIngameFeedback.RangeAttack);
    }

    void HandleOnRangeAttackFired(Vector3 origin, int groupID, bool isMine, bool isPlayerGroup) =>
        HandleOnRangeAttackAborted(groupID, isMine, isPlayerGroup);

    /// <param name="effect">The hero's skill, if the feedback is about one.</param>
    public void SetFeedback(UIIngameFeedback ingameFeedback, EffectType? effect = null)
    {
        var isAboutHero = ingameFeedback is UIIngameFeedback.HeroRangeAttack or UIIngameFeedback.HeroAbility;
        if (ingameFeedback >= lastIngameFeedback || isAboutHero && effect == null)
            return;
        lastIngameFeedback = ingameFeedback;
        textFeedback.Text = isAboutHero ? Texts.Get($"EffectType.{effect}") : Texts.Get($"Feedback.{ingameFeedback}");
        textFeedback.PopUp();
    }

    /// <summary>Removes this feedback, if it is still shown.</summary>
    public void ResetFeedback(UIIngameFeedback ingameFeedback)
    {
        if (ingameFeedback != lastIngameFeedback)
            return;
        lastIngameFeedback = UIIngameFeedback.Idle;
        textFeedback.StopTweens();
        textFeedback.FadeTo(0, 0.2f);
    }
}
