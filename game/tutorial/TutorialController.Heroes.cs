using static Skirmora.Enums;

namespace Skirmora;

// The hero tutorial: shows the player how to summon the first hero, once heroes are unlocked.
public sealed partial class TutorialController
{
    /// <summary>How many globes are enough to get any hero with all stars.</summary>
    const int GlobesForHero = 3;

    Routine? invitation;

    /// <summary>Starts the hero tutorial when the player opens the heroes' screen or the treasure room.</summary>
    void HandleOnGameScreenChanged(GameScreen screen)
    {
        // If another screen opens, such as after two quick clicks, the hero tutorial ends, and starts over the next time.
        if (IsPlayingHeroTutorial && screen is not (GameScreen.Upgrades or GameScreen.Hero))
        {
            EndScript();
            IsPlayingHeroTutorial = false;
        }
        if (IsPlayingHeroTutorial)
            return;
        invitation?.Stop();
        NoteHero();
        if (screen is GameScreen.TreasureChamber or GameScreen.Hero && !IsInTutorial && !HasPlayedHeroTutorial)
            invitation = Run(PlayHeroes(screen));
    }

    /// <summary>Players who have or had a hero don't need the hero tutorial. That is saved together with the hero.</summary>
    void NoteHero() =>
        HasPlayedHeroTutorial |= !IsInTutorial && (Player.Instance?.CurrentNation?.GetCurrentHero() != null || PlayerStats.Instance is { HasHadHero: true });

    IEnumerator<Wait> PlayHeroes(GameScreen screen)
    {
        while (!IsAt(screen))
            yield return Wait.Frame;
        // Only ask now, because the treasure room pays for the battle that unlocks heroes after it has opened.
        if (!HeroSkillController.IsHeroLogicUnlocked())
            yield break;
        IsPlayingHeroTutorial = true;
        TutorialGuide.Ask(null);
        if (screen == GameScreen.TreasureChamber)
        {
            yield return Say(40, DialogSpeaker.SoldierHappy);
            TutorialGuide.Ask(static () => FindTab(TabType.Hero));
            yield return ArriveAt(GameScreen.Hero);
        }
        yield return Say(41, DialogSpeaker.SoldierHappy);
        yield return Say(42, DialogSpeaker.HeroOpponentMjolnar);
        yield return Say(43, DialogSpeaker.HeroVaal);

        var (hero, seen) = (0, new HashSet<int>());
        void Choose(int id) => hero = id;
        void See(int id, int stars) => seen.Add(stars);
        Hear(UIHeroSkillCard.OnHeroCardSelected, Choose);
        Hear(UIHeroSkillSummonDetails.OnHeroSkillStarSelected, See);
        TutorialGuide.Ask(FindCardInTurn, static () => Find<UIHeroSelectorList>()?.Element);
        while (hero == 0)
            yield return Wait.Frame;
        CurrencyGlobe.AddGlobes(Math.Max(0, GlobesForHero - CurrencyGlobe.Globes));
        SaveController.Instance?.Save();
        yield return Say(44, SpeakerOf((Hero.HeroIds)hero));

        // Guides the player to press the buttons for two and three stars, and then to summon the hero, which ends the tutorial.
        seen.Clear();
        Element? Next() => Find<UIHeroSkillSummonDetails>() is not { } details ? null
            : !seen.Contains(2) ? details.GetStarButton(2)
            : !seen.Contains(3) ? details.GetStarButton(3)
            : details.SummonButton;
        // Below the stars is the button that chooses the hero. The hand fits on its left and on its right.
        float? FindSide() => !seen.Contains(2) ? 0.36f : !seen.Contains(3) ? 0.95f : null;
        TutorialGuide.Ask(Next, () => seen.IsSupersetOf([2, 3]) ? Find<UIHeroSkillSummonDetails>()?.Element : Next(), FindSide);
    }

    /// <summary>The hero card that the hand points at now. The hand moves to the next card every 0.9 seconds.</summary>
    static Element? FindCardInTurn()
    {
        const double secondsEach = 0.9;
        var cards = new List<UIHeroSkillCard>();
        Find<UIHeroSelectorList>()?.Element.CollectInChildren(cards);
        return cards.Count == 0 ? null : cards[(int)(Time.Now / secondsEach) % cards.Count].Element;
    }

    static DialogSpeaker SpeakerOf(Hero.HeroIds hero) => hero switch
    {
        Hero.HeroIds.Vikings_Nurgrim => DialogSpeaker.HeroNurgrim,
        Hero.HeroIds.Vikings_Mjolnar => DialogSpeaker.HeroMjolnar,
        Hero.HeroIds.Vikings_Bjoern => DialogSpeaker.HeroBjorn,
        Hero.HeroIds.Vikings_Voodoo => DialogSpeaker.HeroBoatongo,
        Hero.HeroIds.Vikings_Teleporter => DialogSpeaker.HeroFreja,
        _ => DialogSpeaker.HeroVaal,
    };

    void EndHeroTutorial()
    {
        HasPlayedHeroTutorial = true;
        if (!IsPlayingHeroTutorial)
            return;
        EndScript();
        IsPlayingHeroTutorial = false;
        SaveController.Instance?.Save();
    }
}
