namespace Skirmora.UI;

/// <summary>Who leads the player's army, with stars and the time that is left. While nobody does, it asks to choose one. A press leads there.</summary>
public sealed class UIHeroSummonedSkillCard : UISkillCard
{
    const float SecondsOfPulse = 0.25f, SecondsBetweenPulses = 2;

    static readonly Color ColorSummonHero = Color.Of(0xFF8000);

    readonly UIHeroTimerMainMenu timer = new() { Element = { Place = new(0, -44), LocalScale = new(1.35f) } };
    readonly Caption slotSkillCardSummonText = new("", 40) { Size = new(190, 200), Wraps = true };

    protected override Element Compose()
    {
        Face.Icon.Size = new(70);
        Face.Front.Children.Add(timer);
        Face.Children.Add(slotSkillCardSummonText.Says("Heroes.NobodyLeads"));
        return base.Compose();
    }

    protected override void Activated()
    {
        Hear(Nation.OnCurrentHeroChanged, HandleOnCurrentHeroChanged);
        Hear(SaveController.OnSaveGameLoaded, Show);
        Hear(Level.OnLevelUp, _ => Show());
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
        // Before the player may have heroes, there is nothing to ask for.
        Element.Alpha = hero != null || HeroSkillController.IsHeroLogicUnlocked() ? 1 : 0;
        IsPressable = Element.Alpha > 0;
        Face.IsEmpty = hero == null;
        slotSkillCardSummonText.IsActiveSelf = hero == null;
        if (hero == null)
            return;
        var pool = SpritePool.Instance;
        Face.Show(pool.GetSkillCardBackgroundSprite((ActiveSkillType)hero.Id), pool.GetHeroSprite((Hero.HeroIds)hero.Id),
            Helpers.GetLocalizedHeroName(hero.Id).ToUpperInvariant());
        Face.SetFrame(Math.Max(1, Leadership.GetStars(hero)));
        Face.SetStars(Leadership.GetStars(hero));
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
