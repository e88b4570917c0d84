namespace Skirmora.UI;

/// <summary>The tile of a hero's skill. Its frame shows whether the army has the skill, and for how long.</summary>
public sealed class GuiHeroSkillSelector : Widget
{
    const float SecondsOfUnlock = 0.5f;

    static readonly Color Missing = Color.Of(0x9AA0A8);

    readonly Button button = new() { Size = new(124, 124) };
    readonly Image imageSkill = new() { Size = new(70, 70), Place = new(0, 3) };
    readonly Image imageSelectedFrame = new("card-chosen") { Stretch = Vector2.One, Size = new(30, 30), IsActiveSelf = false };
    readonly Caption textUnlockLevel = new("", 28) { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = new(0, 2), Size = new(110, 34) };
    readonly Image unlockRibbon = new("icon/lock") { Anchor = Spot.Top, Pivot = Spot.Middle, Place = new(0, -4), Size = new(52, 52) };
    readonly Image sign = new() { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-10, -10), Size = new(54, 54) };
    readonly Image upgradeNewRibbon = new("badge/red") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-24, -4), Size = new(96, 46) };

    /// <summary>The skill on this tile; null if there is none.</summary>
    public HeroSkill? HeroSkill { get; private set; }

    public Action<HeroSkill>? OnSelect { get; set; }

    protected override Element Compose()
    {
        button.OnClick = ActionSelectSkill;
        upgradeNewRibbon.Children.Add(new Caption("", 26) { Stretch = Vector2.One, Size = new(-14, -10), Place = new(0, 2) }.Says("HeroSkill.New"));
        foreach (var part in (Element[])[imageSkill, imageSelectedFrame, textUnlockLevel, unlockRibbon, sign, upgradeNewRibbon])
            button.Children.Add(part);
        return button;
    }

    protected override void Activated() => Hear(HeroSkillController.OnHeroSkillUpgradeFinished, HandleOnHeroSkillUpgradeFinished);

    void HandleOnHeroSkillUpgradeFinished(int heroId, int skillId)
    {
        if (HeroSkill is { } skill && (skill.HeroID, skill.ID) == (heroId, skillId))
            Punch(0.3f);
    }

    void Punch(float strength)
    {
        button.StopTweens();
        button.LocalScale = Vector3.One;
        button.PunchScale(strength, 0.25f);
    }

    void ActionSelectSkill()
    {
        Punch(0.08f);
        if (HeroSkill != null)
            OnSelect?.Invoke(HeroSkill);
    }

    public void InitSkillSelector(HeroSkill skill, bool isSelected)
    {
        HeroSkill = skill;
        var isLocked = skill.LockState == LockState.Locked;
        button.Picture = Pictures.Find("skill-tile/" + skill switch
        {
            { LockState: LockState.Locked } => "locked",
            { SkillState: SkillState.Premium } => "premium",
            { IsAvailable: true } => "rented",
            _ => "open",
        });
        imageSkill.Picture = skill.Picture;
        imageSkill.Color = skill.IsAvailable ? Color.White : Missing;
        imageSelectedFrame.IsActiveSelf = isSelected;
        unlockRibbon.IsActiveSelf = textUnlockLevel.IsActiveSelf = isLocked;
        textUnlockLevel.Text = Texts.Get("Level.Short", skill.UnlockLevel);
        sign.IsActiveSelf = skill.SkillState is SkillState.Upgrading or SkillState.Rented;
        sign.Picture = Pictures.Find(skill.SkillState == SkillState.Rented ? Signs.Battle : "icon/hourglass-done");
        upgradeNewRibbon.IsActiveSelf = skill.IsNew && !isLocked && !sign.IsActiveSelf && HeroSkillController.GetMissingCondition(skill) == null;
        if (!isLocked && !skill.HasSeenUnlock && IsOn)
            StartUnlock(skill);
    }

    /// <summary>Plays the animation of the lock falling off, which is only shown once.</summary>
    void StartUnlock(HeroSkill skill)
    {
        skill.HasSeenUnlock = true;
        if (skill.SkillType == Enums.SkillType.Active)
            return;
        unlockRibbon.IsActiveSelf = true;
        unlockRibbon.StopTweens();
        (unlockRibbon.Place, unlockRibbon.Alpha) = (new(0, -4), 1);
        unlockRibbon.MoveTo(new Vector2(0, -90), SecondsOfUnlock).Eased(Ease.InQuad).After(SecondsOfUnlock);
        unlockRibbon.FadeTo(0, SecondsOfUnlock).After(SecondsOfUnlock).OnEnd(() =>
        {
            (unlockRibbon.Place, unlockRibbon.Alpha) = (new(0, -4), 1);
            unlockRibbon.IsActiveSelf = HeroSkill is { LockState: LockState.Locked };
        });
    }
}
