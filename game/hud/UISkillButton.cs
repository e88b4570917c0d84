namespace Skirmora.UI;

/// <summary>Uses a skill of the player's army, also by a key. Its button can be pressed while the skill would do something.</summary>
public abstract class UISkillButton(ActiveSkillType skillButtonType) : Component, IFrame
{
    public Key KeyCode { get; init; }

    protected abstract bool CanUse { get; }

    public ActiveSkillType GetActiveSkillType() => skillButtonType;

    public abstract void UseButton();

    protected override void Created()
    {
        if (KeyCode != Key.None)
            Object.Children.Add(new Caption($"{KeyCode}", 40) { Anchor = Spot.BottomRight, Pivot = Spot.Middle, Place = new(-18, 20) });
    }

    void IFrame.Frame()
    {
        var button = (Button)Object;
        button.IsUsable = CanUse;
        if (button.IsUsable && Input.WentDown(KeyCode))
            UseButton();
    }
}
