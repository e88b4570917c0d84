namespace Skirmora.Tests;

/// <summary>Swapping a card in the middle of a battle.</summary>
public sealed class QuickEquipTests : HudTest
{
    static SkillCardController Cards => SkillCardController.Instance!;

    static bool IsOpen => UIFeedbackController.Instance!.Find<UIQuickEquipActiveSkill>().IsOn;

    static bool Open(ActiveSkillType skill) => UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.QuickEquipSkillCard, Cards.FindSlot(skill));

    static List<UIQuickEquipSkillCard> Entries()
    {
        var entries = new List<UIQuickEquipSkillCard>();
        UIFeedbackController.Instance!.Element.CollectInChildren(entries);
        return entries;
    }

    void BeginWithCards()
    {
        Begin(firstSkill: ActiveSkillType.Split);
        Scenes.Current.Add(new UIFeedbackController());
        Cards.AddSkillCardToInventory(1052, 1, refillHealth: true);
        Cards.AddSkillCardToInventory(1020, 1, refillHealth: true);
        Cards.AddSkillCardToInventory(1041, 1, refillHealth: true);
    }

    [Fact]
    public void TheChosenCardTakesThePlaceOfTheOldOne()
    {
        BeginWithCards();
        Assert.True(Open(ActiveSkillType.Split));
        // The usable cards come first. The last three aren't usable, because the army already has dragon and split.
        Assert.Equal([1052, 1020, 1041, 1030, 1040], Entries().Select(entry => entry.GetCurrentActiveSkillId()));
        Entries()[0].ActionAddSkill();
        Pass(0.2);
        Assert.False(IsOpen);
        Assert.Equal([ActiveSkillType.Dragon, ActiveSkillType.Sword], Own.GetActiveSkills().Select(skill => skill.Type));
        Assert.Equal([1052, 1040], Cards.GetCurrentSelectedSkillCards().Select(card => card.Id));
    }

    [Fact]
    public void ACardGoesIntoTheEmptySlotThatWasPressed()
    {
        BeginWithCards();
        foreach (var card in Cards.GetCurrentSelectedSkillCards().ToArray())
            Cards.RemoveSkillFromSelection(card);
        var controls = Show(new UISkillButtonController());
        Pass(0.1);
        var slots = new List<UIQuickEquipSkillButton>();
        controls.CollectInChildren(slots);
        ((Button)slots[1].Element).OnClick!();
        Entries()[0].ActionAddSkill();
        Assert.Equal([0, 1052], Cards.GetCurrentSelectedSkillCards().Select(card => card.Id));
    }

    [Theory]
    [InlineData("death")]
    [InlineData("golden goat")]
    [InlineData("end of the match")]
    [InlineData("question")]
    public void ThePanelDoesNotOutliveItsUse(string reason)
    {
        BeginWithCards();
        Assert.True(Open(ActiveSkillType.Split));
        Pass(0.5);
        Assert.True(IsOpen);
        if (reason == "death")
            Own.GetSwarms()[0].StopAndDeactivateSwarm(isSwarmMerge: false, SwarmController.HitByType.None);
        else if (reason == "golden goat")
            Own.IsGoldenGoat = true;
        else if (reason == "question")
            UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.ExitLiveGame);
        else
            Own.Object.Destroy();
        Pass(0.2);
        Assert.False(IsOpen);
        Assert.Equal(reason == "question", Open(ActiveSkillType.Split));
    }
}
