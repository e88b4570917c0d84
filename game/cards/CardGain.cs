namespace Skirmora.UI;

/// <summary>Tells in words what makes one card stronger than another of its skill.</summary>
static class CardGain
{
    public static string Tell(ActiveSkillData now, ActiveSkillData then)
    {
        if (now == then)
            return Texts.Get("CardPanel.OneMore");
        var strength = Line($"CardPanel.{now.SkillType}", StrengthOf(now), StrengthOf(then));
        return now.CoolDown == then.CoolDown ? strength : $"{strength}\n{Line("CardPanel.CoolDown", now.CoolDown, then.CoolDown)}";
    }

    static string Line(string key, int now, int then) => $"{Texts.Get(key)}\n{Texts.Get("CardPanel.Change", now, then)}";

    static int StrengthOf(ActiveSkillData card) => card.SkillType == ActiveSkillType.Schild ? card.Stars : card.Damage;
}
