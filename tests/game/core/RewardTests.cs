using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class RewardTests
{
    [Fact]
    public void EveryRewardIsReadAsItWasWritten()
    {
        foreach (var type in Enum.GetValues<RewardType>())
        {
            var read = Reward.Parse(new Reward(type, 7, "skirmora.pack.freya").Serialize())!;
            Assert.Equal((type, 7, "skirmora.pack.freya"), (read.RewardType, read.RewardValue, read.Payload));
        }
    }

    [Fact]
    public void WhatARecordLacksIsEmpty()
    {
        var read = Reward.Parse(JsonNode.Parse("""{"RewardType":"XP"}"""))!;
        Assert.Equal((RewardType.XP, 0, ""), (read.RewardType, read.RewardValue, read.Payload));
        Assert.Equal("RewardType: None RewardValue: 0", Reward.Parse(new JsonObject())!.ToRewardString());
        Assert.Null(Reward.Parse(null));
        Assert.Throws<ArgumentException>(() => Reward.Parse(JsonNode.Parse("""{"RewardType":"gold"}""")));
    }
}
