namespace Skirmora.UI;

/// <summary>A large card for windows, with its stars on a ribbon and a description of the skill.</summary>
public class UIGambleSkillCard : UISkillCard
{
    static readonly string[] Ribbons = ["ribbon/green", "ribbon/blue", "ribbon/yellow"];

    readonly Image titleStarObject = new() { Anchor = Spot.Top, Pivot = Spot.Middle, Place = new(0, 34), Size = new(330, 84) };
    readonly Grid titleStars = new() { Place = new(0, 6), Spacing = new(-4, 0) };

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

    public UIGambleSkillCard()
    {
        for (var i = 0; i < SpritePool.MostStars; i++)
            titleStars.Children.Add(new Image("star/full") { Size = new(72, 72) });
        titleStarObject.Children.Add(titleStars);
        Face.Stars.Alpha = 0;
    }

    protected override Element Compose()
    {
        var element = base.Compose();
        element.Children.Add(titleStarObject);
        element.Children.Add(InfoText);
        return element;
    }

    public override void InitSkillCard(ActiveSkillData skillData, bool isInit)
    {
        base.InitSkillCard(skillData, isInit);
        // Count all copies here, including the one in a slot.
        Face.SetSpent(skillData.Amount == 0);
        Face.SetAmount(skillData.Amount);
        titleStarObject.IsActiveSelf = skillData.Stars is >= 1 and <= SpritePool.MostStars;
        if (titleStarObject.IsActiveSelf)
            titleStarObject.Picture = Pictures.Find(Ribbons[skillData.Stars - 1]);
        for (var i = 0; i < titleStars.Children.Count; i++)
            titleStars.Children[i].IsActiveSelf = i < skillData.Stars;
        InfoText.Text = skillData.Description;
    }
}
