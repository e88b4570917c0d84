namespace Skirmora.UI;

/// <summary>A large card for windows, with a description of the skill.</summary>
public class UIGambleSkillCard : UISkillCard
{
    /// <summary>The description, which is below the card unless the window moves it.</summary>
    public Label InfoText { get; } = new()
    {
        Anchor = Spot.Bottom,
        Pivot = Spot.Top,
        Place = new(0, -36),
        Size = new(420, 110),
        FontSize = 30,
        Color = Tone.Ink,
        Align = Spot.Top,
        Wraps = true,
    };

    protected override Element Compose()
    {
        var element = base.Compose();
        element.Children.Add(InfoText);
        return element;
    }

    public override void InitSkillCard(ActiveSkillData skillData, bool isInit)
    {
        base.InitSkillCard(skillData, isInit);
        // Count all copies here, including the one in a slot.
        Face.SetSpent(skillData.Amount == 0);
        Face.SetAmount(skillData.Amount);
        InfoText.Text = skillData.Description;
    }
}
