using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class CurrencyTests : GameTest
{
    readonly List<string> told = [];

    public CurrencyTests()
    {
        CurrencyGold.OnPlayerGoldChanged.Add(TellChange);
        CurrencyGold.OnPlayerNotEnoughGold.Add(TellLack);
    }

    public override void Dispose()
    {
        CurrencyGold.OnPlayerGoldChanged.Remove(TellChange);
        CurrencyGold.OnPlayerNotEnoughGold.Remove(TellLack);
        base.Dispose();
    }

    void TellChange(int balance, bool hasRisen) => told.Add($"{(hasRisen ? "up" : "down")} to {balance}");
    void TellLack() => told.Add("not enough");

    [Fact]
    public void ANewPurseFollowsTheTuningUntilItIsUsed()
    {
        Assert.Equal((2000, 30, 10), (CurrencyGold.Gold, CurrencyRuby.Rubies, CurrencyGlobe.Globes));
        Balancing.Instance.GoldAtStart = 500;
        CurrencyGold.AddGold(0);
        Balancing.Instance.GoldAtStart = 700;
        Assert.Equal(500, CurrencyGold.Gold);
        Assert.Equal(["up to 500"], told);
    }

    [Theory]
    [InlineData(-1, false, 100, "")]
    [InlineData(0, true, 100, "down to 100")]
    [InlineData(100, true, 0, "down to 0")]
    [InlineData(101, false, 100, "not enough")]
    public void OnlyWhatIsThereCanBeSpent(int price, bool isPaid, int left, string story)
    {
        Settings.SetInt("Gold", 100);
        Assert.Equal(isPaid, CurrencyGold.RemoveGold(price, SinkType.Forge));
        Assert.Equal(left, CurrencyGold.Gold);
        Assert.Equal(story, string.Join(", ", told));
    }

    [Fact]
    public void APurseIsFullAtTheLargestNumber()
    {
        Settings.SetInt("Gold", int.MaxValue - 1);
        CurrencyGold.AddGold(5);
        CurrencyGold.AddGold(-5);
        Assert.Equal(int.MaxValue, CurrencyGold.Gold);
    }

    [Fact]
    public void ARecordIsTakenSilently()
    {
        CurrencyGold.LoadFromCloud(new JsonObject { ["Gold"] = 7 });
        CurrencyGold.LoadFromCloud(new JsonObject());
        Assert.Equal(7, CurrencyGold.Gold);
        Assert.Empty(told);
    }
}
