namespace Skirmora.UI.Feedback;

/// <summary>
/// A radar chart of the army's strength on five axes, relative to the maximum. A second shape behind it shows what the selected upgrade would add.
/// </summary>
public sealed class UISkillPentagon : Widget
{
    const float Web = 200, TweenDuration = 0.5f;

    /// <summary>Keeps all axes above 0, even for an army without upgrades.</summary>
    const float BaseValue = 0.2f;

    static readonly string[] Icons = [Signs.Battle, "icon/sprint", Signs.Arrows, Signs.Defence, Signs.Gold];
    static readonly int Sides = Icons.Length;

    readonly Polygon present = Field(Color.Of(0xE8642C)), preview = Field(Color.Of(0x6CC24A));
    readonly PentagonDrawer web = new(Web, Icons);

    /// <summary>
    /// Raised when a new upgrade or skill makes the army stronger, with its category, the position of its button, and the positions of the axes that
    /// it improves.
    /// </summary>
    public static Signal<ArmyUpgradeCategory, Vector3, IReadOnlyList<Vector3>> OnAnimationFlowStarted { get; } = new();

    static Polygon Field(Color color) => new(Sides) { Size = new(Web), Color = color.WithAlpha(0.85f) };

    protected override Element Compose() => new("strength")
    {
        Size = new(Web + 54),
        Children =
        {
            web, preview, present,
            new Caption("", 24) { Anchor = Spot.Bottom, Place = new(0, -14), Size = new(Web + 40, 30) }.Says("Tutorial.Army"),
        },
    };

    protected override void Activated()
    {
        Hear(GuiForgeMenu.OnSelectUpgrade, upgrade => Preview((ArmyUpgrade)upgrade));
        Hear(UpgradeController.OnUpgradeFinished, HandleOnUpgradeFinish);
        Hear(GuiHeroMenu.OnSelectHeroSkill, Preview);
        Hear(HeroSkill.OnHeroSkillChanged, HandleOnHeroSkillChanged);
        Hear(HeroSkillController.OnHeroSkillUpgradeFinished, HandleOnHeroSkillUpgradeFinished);
        Hear(Nation.OnCurrentHeroChanged, ShowPresent);
        var now = GetShares(GetArmy());
        now.CopyTo(present.Distances, 0);
        now.CopyTo(preview.Distances, 0);
    }

    protected override void Deactivated()
    {
        CancelAll();
        present.StopTweens();
        preview.StopTweens();
        web.CompleteTweens();
        web.Beckon(new float[Sides]);
    }

    /// <summary>Previews the next level of an upgrade.</summary>
    void Preview(ArmyUpgrade upgrade) => Preview(upgrade.AllSubUpgradesDone() ? new() : upgrade.GetCurrentSubUpgrade().GetUpgradeEffects());

    /// <summary>Previews a hero's skill.</summary>
    void Preview(HeroSkill skill) => Preview(skill.IsAvailable ? new() : skill.GetHeroSkillEffects());

    void Preview(ArmyUpgradeEffect more)
    {
        var army = GetArmy();
        army.Add(more);
        Grow(preview, GetShares(army));
        web.Beckon(AxesOf(more));
    }

    /// <summary>Updates the chart when a skill is lost. For a new skill, the chart is updated when the animated lights reach it.</summary>
    void HandleOnHeroSkillChanged(HeroSkill skill)
    {
        if (!skill.IsAvailable)
            ShowPresent();
    }

    void ShowPresent()
    {
        var shares = GetShares(GetArmy());
        Grow(present, shares);
        Grow(preview, shares);
    }

    static void Grow(Polygon field, float[] shares)
    {
        float[] before = [.. field.Distances];
        field.StopTweens();
        field.Tween(0, 1, TweenDuration, time =>
        {
            for (var i = 0; i < before.Length; i++)
                field.Distances[i] = float.Lerp(before[i], shares[i], time);
        }).Eased(Ease.InOutSine);
    }

    void HandleOnUpgradeFinish(int nationID, int upgradeID)
    {
        if (UpgradeController.Instance?.GetUpgradeByID(upgradeID) is { } upgrade
            && GuiForgeMenu.Instance?.AllUpgrades.FirstOrDefault(known => known.Upgrade == upgrade) is { } place)
            Celebrate(upgrade.GetLastDoneSubUpgrade()!.GetUpgradeEffects(), upgrade.UpgradeCategory, place.Element);
    }

    void HandleOnHeroSkillUpgradeFinished(int heroID, int skillID)
    {
        if (Player.Instance?.GetNationHeroByID(heroID)?.GetHeroSkillByID(skillID) is { } skill
            && GuiHeroMenu.Instance?.FindTile(skill) is { } place && Leadership.Leads(heroID))
            Celebrate(skill.GetHeroSkillEffects(), ArmyUpgradeCategory.ArmySkill, place);
    }

    /// <summary>Makes lights fly from the button of the new upgrade or skill to the axes, and then updates the chart.</summary>
    void Celebrate(ArmyUpgradeEffect gained, ArmyUpgradeCategory category, Element from)
    {
        const float untilSeen = 0.4f;
        var effects = AxesOf(gained);
        Vector3[] targets = [.. Enumerable.Range(0, Sides).Where(axis => effects[axis] > 0).Select(PlaceOf)];
        After(untilSeen, () => OnAnimationFlowStarted.Raise(category, from.Position, targets));
        After(untilSeen + SkillPathAnimation.Seconds, () =>
        {
            ShowPresent();
            web.CompleteTweens();
            web.PunchScale(0.12f, 0.5f, vibrato: 4);
        });
    }

    Vector3 PlaceOf(int axis)
    {
        var point = web.PointAt(Spot.Middle + Polygon.WayTo(axis, Sides) / 2);
        return new(point.X, 0, point.Y);
    }

    /// <summary>The current factors of the army, with the forge's upgrades and the hero's skills.</summary>
    static ArmyUpgradeEffect GetArmy()
    {
        var army = UpgradeController.Instance?.GetActiveArmyUpgradEffects() ?? new(basic: true);
        army.Add(HeroSkillController.GetAvailableHeroUpgradeEffects(Player.Instance?.CurrentNation?.GetCurrentHero(), Enums.SkillType.Passive));
        return army;
    }

    /// <summary>The value of each axis from 0 to 1. The scale isn't linear, so that even small improvements are visible.</summary>
    static float[] GetShares(ArmyUpgradeEffect army)
    {
        var (plain, now, most) = (AxesOf(new(basic: true)), AxesOf(army), AxesOf(FactorLimits.Best));
        return [.. now.Select((value, i) => MathF.Sqrt(float.Lerp(BaseValue, 1, MathF.Sqrt(Math.Clamp((value - plain[i]) / (most[i] - plain[i]), 0, 1)))))];
    }

    /// <summary>The values of the axes: attack, dashes, arrows, defence, and earnings from battles.</summary>
    static float[] AxesOf(ArmyUpgradeEffect effects) =>
    [
        effects.Attack,
        effects.Speed - effects.CoolDown + effects.SplitSpeedUp + effects.SplitTime,
        effects.RangeAttackPower - effects.RangeAttackSpeed,
        effects.Defense,
        effects.Gold + effects.Xp,
    ];
}
