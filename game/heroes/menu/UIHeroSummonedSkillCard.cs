namespace Skirmora.UI;

/// <summary>
/// The card of the hero who leads the player's army. If there is none, asks the player to choose one, or shows the level at which heroes
/// are unlocked. Clicking the card opens the heroes' page.
/// </summary>
public sealed class UIHeroSummonedSkillCard : UISkillCard
{
    const float SecondsOfPulse = 0.25f, SecondsBetweenPulses = 2;

    static readonly Color ColorSummonHero = Color.Of(0xFF8000);

    readonly UIHeroTimerMainMenu timer = new() { Element = { Place = new(0, -44), LocalScale = new(1.35f) } };
    readonly Caption slotSkillCardSummonText = new("", 40) { Size = new(190, 200), Wraps = true };

    readonly Image padlock = new("icon/lock") { Place = new(0, 36), Size = new(120, 120) };
    readonly Caption unlockLevel = new("", 44) { Place = new(0, -70), Size = new(190, 60) };

    protected override Element Compose()
    {
        Face.Children.Add(padlock);
        Face.Children.Add(unlockLevel);
        Face.Front.Children.Add(timer);
        Face.Children.Add(slotSkillCardSummonText.Says("Heroes.NobodyLeads"));
        return base.Compose();
    }

    protected override void Activated()
    {
        Hear(Nation.OnCurrentHeroChanged, HandleOnCurrentHeroChanged);
        Hear(SaveController.OnSaveGameLoaded, Show);
        Hear(HeroSkillController.OnHeroLockChanged, Show);
        Hear(Texts.OnLanguageChanged, Show);
        Every(SecondsBetweenPulses, Pulse, firstAfter: SecondsBetweenPulses);
        Show();
    }

    protected override void Deactivated()
    {
        CancelAll();
        slotSkillCardSummonText.StopTweens();
    }

    void HandleOnCurrentHeroChanged(Hero? hero)
    {
        Show();
        if (hero != null)
            AppearCard();
    }

    void Show()
    {
        var hero = Player.Instance?.CurrentNation?.GetCurrentHero();
        var isLocked = hero == null && !HeroSkillController.IsHeroLogicUnlocked();
        IsPressable = true;
        Face.IsEmpty = hero == null;
        padlock.IsActiveSelf = unlockLevel.IsActiveSelf = isLocked;
        unlockLevel.Text = Texts.Get("Level.Short", Balancing.Instance.HeroUnlockLevel);
        slotSkillCardSummonText.IsActiveSelf = hero == null && !isLocked;
        if (hero != null)
            Face.Show(hero);
    }

    void Pulse()
    {
        if (!slotSkillCardSummonText.IsActive)
            return;
        slotSkillCardSummonText.ScaleTo(1.2f, SecondsOfPulse).ThereAndBack();
        slotSkillCardSummonText.TintTo(ColorSummonHero, SecondsOfPulse).ThereAndBack();
    }

    public override void ActionAddSkill() => MainUIController.Instance?.OpenScreen(GameScreen.Hero);
}
