namespace Skirmora.UI;

/// <summary>Counts down until a card is better.</summary>
public sealed class UIUpgradeTimer : Widget
{
    readonly Caption timerText = new("", 40) { Stretch = Vector2.One, Size = new(-90, -16), Place = new(26, 2) };
    ActiveSkillData? currentActiveSkillData;

    protected override Element Compose() => new Image("panel/night")
    {
        Size = new(300, 76),
        Children = { new Image("icon/hourglass-done") { Anchor = Spot.Left, Place = new(18, 0), Size = new(48, 48) }, timerText },
    };

    protected override void Activated() => Hear(TimeController.OnTickAction, Show);

    public void Init(ActiveSkillData activeSkillData)
    {
        currentActiveSkillData = activeSkillData;
        Show();
    }

    void Show() => timerText.Text = currentActiveSkillData is { IsUpgrading: true } card ? Helpers.GetTimeStringFromTimeSpan(card.GetUpgradeTimeLeft()) : "";
}
