namespace Skirmora.Tests;

/// <summary>The counter of the chests earned in a battle.</summary>
public sealed class CollectedChestTests : PlayerTest
{
    [Fact]
    public void ItCountsWhatIsWonAndOffersToLeaveBetweenContests()
    {
        Start();
        var (counter, chests) = (new UICollectedChests(), TreasureChestController.Instance!);
        chests.RemoveAllChests();
        Scenes.Current.Add(new Canvas { Children = { counter } });
        Assert.Equal(("Chests: 0/4", 0), State());
        for (var count = 1; count <= 4; count++)
        {
            chests.GetNewChest(add: true, isTutorialScoreRewardChest: false);
            TreasureSkillCard.OnTreasureSkillCardConquered.Raise(Vector3.Zero);
            Pass(1);
            Assert.Equal((count < 4 ? $"Chests: {count}/4" : Texts.Get("CollectedChest.Max"), 1), State());
        }
        LiveMissionController.OnLiveMissionStarted.Raise(new());
        Assert.Equal(0, State().Buttons);
        LiveMissionController.OnLiveMissionFinished.Raise("", 0);
        Assert.Equal(1, State().Buttons);

        (string Title, int Buttons) State() => (Seen<Caption>(counter.Element).Single().Text, Seen<RoundButton>(counter.Element).Count);
    }
}
