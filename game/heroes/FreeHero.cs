namespace Skirmora.Heroes;

/// <summary>
/// Lets the latest hero that the player has lead the army, with the first card of his skill, as long as there is no menu to choose one.
/// </summary>
public sealed class FreeHero : Component
{
    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Appoint);
        Hear(Level.OnLevelUp, HandleOnLevelUp);
        Hear(HeroTimer.OnHeroTimerEnded, HandleOnHeroTimerEnded);
        Hear(TimeController.OnTickAction, UpdateTimer);
    }

    static void UpdateTimer()
    {
        if (MainUIController.Instance?.CurrentGameScreen == GameScreen.MainScreen && Player.Instance?.CurrentNation is { } nation)
            nation.HeroTimer.UpdateTimer(nation.GetCurrentHero()?.Id ?? -1);
    }

    void HandleOnLevelUp(int level) => Appoint();

    void HandleOnHeroTimerEnded(int heroId) => Appoint();

    static void Appoint()
    {
        if (Player.Instance?.CurrentNation is not { } nation || SkillCardController.Instance is not { } cards)
            return;
        nation.Unlock(Level.PlayerLevel);
        if (!HeroSkillController.IsHeroLogicUnlocked() || TutorialController.IsInTutorial)
            return;
        var latest = nation.Heroes.Values.Where(hero => hero.Ownership == Ownership.Owning).MaxBy(hero => hero.UnlockLevel);
        if (latest == null || latest == nation.GetCurrentHero())
            return;
        latest.SetActiveHeroSkillDataId(cards.GetHeroSkillDataByHeroId(latest.Id, stars: 1).Id);
        nation.SetCurrentHero(latest);
    }
}
