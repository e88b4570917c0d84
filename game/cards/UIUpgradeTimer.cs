/*
 * Feeds a countdown with the time left on one card's upgrade: Init stores the card and draws it at
 * once, then ticks refresh it.
 */
namespace Skirmora.UI;

/// <summary>Counts down until a card's upgrade is finished.</summary>
public sealed class UIUpgradeTimer : Widget
{
    readonly Countdown countdown = new();
    ActiveSkillData? currentActiveSkillData;

    protected override Element Compose() => countdown;

    protected override void Activated() => Hear(TimeController.OnTickAction, Show);

    public void Init(ActiveSkillData activeSkillData)
    {
        currentActiveSkillData = activeSkillData;
        Show();
    }

    void Show()
    {
        // Before Init, or when the card isn't upgrading, the countdown keeps its last value.
        if (currentActiveSkillData is { IsUpgrading: true } card)
            countdown.Left = card.GetUpgradeTimeLeft();
    }
}
