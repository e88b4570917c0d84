namespace Skirmora.Tests;

/// <summary>Rounds on the game's own islands, played with mouse and keys.</summary>
public sealed class SkillRoundTests : PlayerTest
{
    /// <summary>How far from the army a tap can be, in units, and still be on the screen.</summary>
    const float TapReach = 12;

    /// <summary>Seconds from the countdown to the result.</summary>
    const int RoundTime = 150;

    static SkillCardController Cards => SkillCardController.Instance!;

    static (ActiveSkillType Skill, int Health)[] Look() => [.. Cards.GetCurrentSelectedSkillCards().Select(card => (card.SkillType, card.Health))];

    [Theory]
    [InlineData(1, ActiveSkillType.RangeAttack, ActiveSkillType.Schild)]
    [InlineData(6, ActiveSkillType.Split, ActiveSkillType.Dragon)]
    [InlineData(12, ActiveSkillType.Sword, ActiveSkillType.Speed)]
    public void TheChosenCardsWorkForAWholeRoundAndAreKeptAsWornAsTheyAre(int level, ActiveSkillType left, ActiveSkillType right)
    {
        Start(level);
        Pass(5);
        Choose(left, right);
        var uses = new Dictionary<ActiveSkillType, int> { [left] = 0, [right] = 0 };
        var health = Cards.GetCurrentSelectedSkillCards().ToDictionary(card => card, card => card.Health);
        SkillCardController.OnSkillCardHealthChanged.Add(CountUse);
        SkillCardController.OnSkillCardBroken.Add(CountBreak);
        PlayRound();
        SkillCardController.OnSkillCardHealthChanged.Remove(CountUse);
        SkillCardController.OnSkillCardBroken.Remove(CountBreak);
        Assert.All(uses, use => Assert.InRange(use.Value, 3, 100));

        Pass(10);
        var worn = Look();
        Assert.Equal([left, right], worn.Select(card => card.Skill));
        Settings.Flush();
        Start(level);
        Assert.Equal(worn, Look());

        void CountBreak(ActiveSkillData card) => uses[card.SkillType]++;

        void CountUse(ActiveSkillData card)
        {
            uses[card.SkillType] += card.Health < health[card] ? 1 : 0;
            health[card] = card.Health;
        }
    }

    /// <summary>Chooses both cards in the card menu, which opens from a card on the main screen.</summary>
    static void Choose(params ReadOnlySpan<ActiveSkillType> skills)
    {
        foreach (var card in Cards.GetCurrentSelectedSkillCards().ToArray())
            Cards.RemoveSkillFromSelection(card);
        foreach (var skill in skills)
            Cards.AddSkillCardToInventory(Cards.GetActiveSkillData(skill)!.Id, 2, refillHealth: true);
        Click(Seen<SelectedSkills>(MainUIController.Instance!.Element)[0].Element);
        Pass(1);
        foreach (var skill in skills)
        {
            var card = Seen<UISkillCard>(MainUIController.Instance!.Element).First(card => card.GetActiveSkillData() == Cards.GetActiveSkillData(skill));
            Click(card.Element);
            Pass(0.5);
            Click(Seen<TextButton>(UIFeedbackController.Instance!.Find<UIUseRepairUpgradeSkillCard>().Element)[0]);
            Pass(0.5);
        }
        Assert.Equal(skills.ToArray(), Look().Select(card => card.Skill));
    }

    static void PlayRound()
    {
        Balancing.Instance.RoundTimeInSeconds = RoundTime;
        // Players who could have a hero but have none are asked about it before the battle.
        if (HeroSkillController.IsHeroLogicUnlocked())
            Leadership.Use(Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        StartBattle();
        for (var end = Time.Now + 2 * RoundTime; GameController.Instance!.CurrentMatch == GameController.MatchState.Running; Pass(0.5))
        {
            Assert.True(Time.Now < end, "The round never ends.");
            Fight();
        }
    }

    /// <summary>Uses both skills whenever possible, and attacks the nearest enemy.</summary>
    static void Fight()
    {
        if (GUIController.Instance!.IsKillScreenActive)
            GUIController.Instance.StartRespawn();
        if (SwarmGroupController.Instance is not { } army || !army.IsAlive())
            return;
        foreach (var key in (Key[])[Key.W, Key.E])
        {
            Input.Press(key);
            Input.Release(key);
            Pass(0.1);
        }
        var enemies = SwarmsController.Instance!.GetAllSwarmGroups().Where(other => other != army && other.IsAlive());
        if (enemies.MinBy(other => Vector3.Distance(other.GetGroupCenter(), army.GetGroupCenter())) is not { } nearest)
            return;
        var way = nearest.GetGroupCenter() - army.GetGroupCenter();
        var pixel = Camera.Main!.ToScreen(army.GetGroupCenter() + way * Math.Min(1, TapReach / Math.Max(1, way.Length())));
        Input.Press(pixel);
        Input.Release(pixel);
    }
}
