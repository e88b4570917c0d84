namespace Skirmora.UI;

/// <summary>
/// Uses a skill of the player's army when the player taps the button or presses its key. The button shows the skill, its stars and how worn the card
/// is. A shrinking dark overlay and a number show the remaining cool-down. While the army is aiming, the button cancels the shot.
/// </summary>
public sealed class UISkillButton(ActiveSkillData card, Key key) : Widget, IFrame
{
    const float Side = 150;

    readonly Image sign = new(card.Kind.Sign) { Size = new(92, 92), Place = new(0, 4) };
    readonly Image shade = new("skill/shade") { Stretch = Vector2.One, Color = Tone.Ink.WithAlpha(0.62f), FillWay = FillWay.Up };
    readonly Caption coolDownTimerText = new("", 62) { Place = new(0, 4) };
    readonly Button button = new($"skill/{card.Kind.Color}") { Size = new(Side, Side) };
    int shownTenths;
    ActiveSkillState shownState = ActiveSkillState.CanUse;

    ActiveSkill? Skill => SwarmGroupController.Instance?.GetActiveSkill(card.SkillType);

    public ActiveSkillType GetActiveSkillType() => card.SkillType;

    protected override Element Compose()
    {
        button.Children.Add(sign);
        button.Children.Add(shade);
        button.Children.Add(coolDownTimerText);
        // A hero's skill doesn't wear out, and can't be exchanged.
        if (!card.Kind.BelongsToHero)
        {
            button.Children.Add(new CardHealth(card));
            button.Components.Add(new UILongPressButton { SkillButton = this });
        }
        else
            button.OnClick = UseButton;
        button.Children.Add(ComposeStars(card));
        if (key != Key.None)
            button.Children.Add(new Caption($"{key}", 40) { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-14, -14) });
        if (card.SkillType == ActiveSkillType.Split)
            button.Components.Add(new ButtonTweener(IngameButtonType.Split));
        return button;
    }

    internal static Element ComposeStars(ActiveSkillData card)
    {
        var stars = new Grid { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = new(0, 8), Spacing = new(-8, 0) };
        for (var i = 0; i < card.Stars; i++)
            stars.Children.Add(new Image("star/full") { Size = new(44, 44) });
        return stars;
    }

    protected override void Activated()
    {
        ShowState(Skill);
        // If the skill became ready while the button was hidden, the line above makes the button bounce. End that first, or the button would stay
        // invisible.
        button.CompleteTweens();
        button.LocalScale = Vector3.Zero;
        button.ScaleTo(1, 0.35f).Eased(Ease.OutBack);
    }

    /// <summary>Whether the hero's goat is running, and can be made to explode.</summary>
    static bool MayExplode(ActiveSkill? skill) => skill is ActiveHeroSkillTerrorGoat { CanExplode: true };

    /// <summary>Whether the hero's goat is running and hasn't exploded yet.</summary>
    static bool IsGoatRunning(ActiveSkill? skill) =>
        skill is ActiveHeroSkillTerrorGoat && SwarmGroupController.Instance?.GroupTerrorGoat is { IsExploded: false };

    public void UseButton()
    {
        if (MayExplode(Skill))
            SwarmGroupController.Instance?.GroupTerrorGoat?.InitExplosion();
        else
            SwarmGroupController.Instance?.UseActiveSkill(card.SkillType);
    }

    void IFrame.Frame()
    {
        var skill = Skill;
        var canUse = skill?.CanUseSkill() == true || MayExplode(skill);
        button.IsDimmed = !canUse;
        ShowState(skill);
        if (canUse && Input.WentDown(key) && CharacterDialog.Instance is not { IsDialogOpen: true })
            UseButton();
    }

    void ShowState(ActiveSkill? skill)
    {
        var (isCancel, mayExplode, isRunning) = (skill is AimedSkill { IsAiming: true }, MayExplode(skill), IsGoatRunning(skill));
        sign.Picture = Pictures.Find(isCancel ? "mark/close" : mayExplode ? "icon/collision" : card.Kind.Sign);
        sign.LocalScale = new(isCancel || isRunning ? 1 + 0.08f * Time.Wave(Time.Real, 8) : 1);
        button.Alpha = GuiGame.Instance is { IsPotionWheelOpen: true } ? 0.5f : 1;
        shade.Fill = isRunning ? 0 : skill?.CoolDownLeft ?? 0;
        ShowSeconds(skill == null || isRunning ? 0 : skill.CoolDownLeft * skill.GetCoolDown());
        var state = skill?.SkillState ?? ActiveSkillState.NotUsable;
        if (state == ActiveSkillState.CanUse && shownState == ActiveSkillState.CoolDown)
        {
            // After a respawn, the skill can become ready while the button is still growing. Finish that first, or the button would stay small.
            button.CompleteTweens();
            button.PunchScale(0.2f, 0.4f);
        }
        shownState = state;
    }

    /// <summary>Shows whole seconds, or tenths in the last second.</summary>
    void ShowSeconds(float seconds)
    {
        var tenths = seconds < 1 ? (int)MathF.Ceiling(seconds * 10) : 10 * (int)MathF.Round(seconds);
        if (tenths == shownTenths)
            return;
        shownTenths = tenths;
        coolDownTimerText.Text = tenths == 0 ? "" : tenths < 10 ? Helpers.WriteSeconds(tenths / 10f) : Phrase.Of($"{tenths / 10}");
    }
}
