using static Skirmora.Enums;

namespace Skirmora.UI;

/// <summary>Says over a swarm in a word what happens to it, such as that it hides. Of two things at once the more important one is said.</summary>
public sealed class IngameGameFeedback : Widget
{
    /// <summary>Seconds after which a swarm hides, and doesn't just walk past some trees.</summary>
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
        // The army may have begun to aim before it was seen for the first time.
        if (Swarm?.ParentGroup?.GetCurrentSwarmState() == SwarmController.SwarmState.RangeAttack)
            SetFeedback(UIIngameFeedback.RangeAttack);
    }

    /// <summary>After a pause that is old news.</summary>
    protected override void AppPaused() => ResetFeedback(lastIngameFeedback);

    void HandleOnShowHideSwarm(SwarmController swarm, bool isHidden)
    {
        // Of others, nobody needs to be told where they hide.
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

    /// <param name="effect">Which skill of the hero it is, for those kinds that are about one.</param>
    public void SetFeedback(UIIngameFeedback ingameFeedback, EffectType? effect = null)
    {
        var isAboutHero = ingameFeedback is UIIngameFeedback.HeroRangeAttack or UIIngameFeedback.HeroAbility;
        if (ingameFeedback >= lastIngameFeedback || isAboutHero && effect == null)
            return;
        lastIngameFeedback = ingameFeedback;
        textFeedback.Text = isAboutHero ? Texts.Get($"EffectType.{effect}") : Texts.Get($"Feedback.{ingameFeedback}");
        textFeedback.PopUp();
    }

    /// <summary>That is over, if it was what was said last.</summary>
    public void ResetFeedback(UIIngameFeedback ingameFeedback)
    {
        if (ingameFeedback != lastIngameFeedback)
            return;
        lastIngameFeedback = UIIngameFeedback.Idle;
        textFeedback.StopTweens();
        textFeedback.FadeTo(0, 0.2f);
    }
}
