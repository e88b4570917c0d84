using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class TreasureChestTests : PlayerTest
{
    static TreasureChestController Chests => TreasureChestController.Instance!;

    static string[] Contents => [.. Chests.TreasureChests.Select(chest => chest.GetChosenChestContent()!.ProductID)];

    [Fact]
    public void CollectedChestsAreThereAfterARestart()
    {
        Start();
        Chests.RemoveAllChests();
        var added = new List<int>();
        TreasureChestController.OnTreasureChestAdded.Add(added.Add);
        for (var i = 0; i < 4; i++)
            Assert.Equal(TreasureChestState.ReadyToOpen, Chests.GetNewChest(add: true, isTutorialScoreRewardChest: false).State);
        Chests.GetNewChest(add: false, isTutorialScoreRewardChest: false);
        Assert.Equal([0, 1, 2, 3], added);
        Chests.TreasureChests[2].IsDoubleChest = true;
        var contents = Contents;

        SaveController.Instance!.Save();
        Start();

        Assert.Equal(contents, Contents);
        Assert.Equal([false, false, true, false], Chests.TreasureChests.Select(chest => chest.IsDoubleChest));
        Assert.All(Chests.TreasureChests, chest => Assert.NotEqual(0, chest.GetChosenChestContent()!.RndValue));

        Chests.TreasureChests[0].State = TreasureChestState.Opened;
        Chests.TreasureChests[3].State = TreasureChestState.Locked;
        NetworkController.OnPrepareToConnectToRoom.Raise();
        Assert.Equal(contents[1..3], Contents);
    }

    /// <summary>
    /// A new entry in the list of possible contents moves the others down. That mustn't turn the 180 gold in a saved chest into 180 rubies.
    /// </summary>
    [Fact]
    public void AChestKeepsItsContentWhenThereIsMoreToWin()
    {
        Start();
        var saved = Chests.GetNewChest(add: true, isTutorialScoreRewardChest: false).GetChosenChestContent()!;
        var record = Chests.SaveValues();
        Balancing.Instance.MetaChest!.ChestContents.Insert(0, new() { ProductID = "new", Type = RewardType.Skill });
        Chests.LoadValues(record);
        var loaded = Chests.TreasureChests[^1].GetChosenChestContent()!;
        Assert.Equal((saved.ProductID, saved.RndValue), (loaded.ProductID, loaded.RndValue));
    }

    [Theory]
    [InlineData(99)]
    [InlineData(-1)]
    public void ASavedChestWhoseContentIsGoneGetsAnother(int index)
    {
        Start();
        Chests.LoadValues((JsonObject)JsonNode.Parse($$"""{ "slots": [{ "state": 3, "chosenContentIndex": {{index}} }] }""")!);
        Assert.NotEqual(0, Assert.Single(Chests.TreasureChests).GetChosenChestContent()?.RndValue);
    }

    [Fact]
    public void TheTutorialsChestsHoldWhatItExplains()
    {
        Start(levelWithoutTutorial: null);
        for (var i = 0; i < 5; i++)
            Chests.GetNewChest(add: true, isTutorialScoreRewardChest: false);
        Assert.Equal(["1040", "1031", "105", "1041"], Contents[..4]);
        var reward = Chests.GetNewChest(add: false, isTutorialScoreRewardChest: true).GetChosenChestContent()!;
        Assert.Equal((RewardType.Rubies, 2), (reward.Type, reward.RndValue));
    }

    [Fact]
    public void EachContentIsGrantedAsItSays()
    {
        Start();
        foreach (var content in Balancing.Instance.MetaChest!.ChestContents)
        {
            var before = Owned(content);
            content.SetRandomValue();
            content.GiveContentToPlayer();
            Assert.Equal(before + content.RndValue, Owned(content));
        }
    }

    static int Owned(ChestContent content) => content.Type switch
    {
        RewardType.Gold => CurrencyGold.Gold,
        RewardType.Rubies => CurrencyRuby.Rubies,
        RewardType.Globes => CurrencyGlobe.Globes,
        RewardType.Potion => BuffController.Instance!.GetAmountOfPotionById(int.Parse(content.ProductID)),
        _ => SkillCardController.Instance!.GetSkillDataById(int.Parse(content.ProductID)).Amount,
    };

    [Fact]
    public void AContentComesAsOftenAsItsWeightSays()
    {
        Start();
        var chest = new ChestOffer
        {
            ChestContents = [.. new[] { 50, 30, 20 }.Select(weight => new ChestContent { Probability = weight, MinValue = 100, MaxValue = 101 })],
        };
        var counts = new int[3];
        for (var i = 0; i < 2000; i++)
        {
            Assert.Equal(100, chest.GetRandomChestContent().RndValue);
            counts[chest.ChosenContentIndex]++;
        }
        Assert.InRange(counts[0], 900, 1100);
        Assert.InRange(counts[2], 320, 480);
    }

    [Fact]
    public void QuestsPayThePlannedContentsFirst()
    {
        Start();
        var first = MysteryChestController.Instance!.GetNextChestContent().ProductID;
        SaveController.Instance!.Save();
        Start();
        var next = Enumerable.Range(0, 50).Select(_ => MysteryChestController.Instance!.GetNextChestContent()).ToList();
        Assert.DoesNotContain(first, next.Take(3).Select(content => content.ProductID));
        Assert.All(next, content => Assert.NotEqual(0, content.RndValue));
        Assert.True(next.Distinct().Count() > 8);
    }
}
