namespace Skirmora.UI;

/// <summary>Shows how much stronger a card gets with an upgrade.</summary>
sealed class CardGain : Grid
{
    readonly Label onlyMore = Line(34, height: 90);
    readonly Label strength = Line(30, height: 44), strengthChange = Line(52, height: 62);
    readonly Label pause = Line(30, height: 44), pauseChange = Line(52, height: 62);

    public CardGain()
    {
        Columns = 1;
        onlyMore.Says("CardPanel.OneMore");
        pause.Says("CardPanel.CoolDown");
        (onlyMore.Wraps, onlyMore.Size) = (true, new(330, 90));
        foreach (var line in (Label[])[onlyMore, strength, strengthChange, pause, pauseChange])
            Children.Add(line);
    }

    static Label Line(float fontSize, float height) => new() { Size = new(450, height), FontSize = fontSize, Color = Tone.Ink };

    public void Show(ActiveSkillData now, ActiveSkillData then)
    {
        onlyMore.IsActiveSelf = now == then;
        strength.IsActiveSelf = strengthChange.IsActiveSelf = now.Damage != then.Damage;
        pause.IsActiveSelf = pauseChange.IsActiveSelf = now.CoolDown != then.CoolDown;
        strength.Says($"CardPanel.{now.SkillType}");
        strengthChange.Text = Change(now.Damage, then.Damage);
        pauseChange.Text = Change(now.CoolDown, then.CoolDown);
    }

    static string Change(int now, int then) => Texts.Get("CardPanel.Change", now, then);
}
