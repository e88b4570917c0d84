using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>Lists what a newly added power-up still lacks.</summary>
public sealed class PowerUpKindTests : PlayerTest
{
    [Fact]
    public void EveryPowerUpHasAllThatItNeeds()
    {
        Start();
        var lacks = Enum.GetValues<PowerUpType>().Skip(1).SelectMany(type => FindLacks(type).Select(lack => $"{type} has no {lack}")).ToList();
        Assert.True(lacks.Count == 0, string.Join("\n", lacks));
    }

    static IEnumerable<string> FindLacks(PowerUpType type)
    {
        if (PowerUpKind.Of(type) is not { } kind)
        {
            yield return "line in PowerUpKind.All";
            yield break;
        }
        if (Pictures.TryFind(kind.Sign) == null)
            yield return $"picture '{kind.Sign}'";
        foreach (var language in Texts.Languages)
            foreach (var key in (string[])[$"FeedbackFight.{type}", $"Tooltip.Powerup.{(int)type}.Desc"])
                if (Content.ReadJson($"texts/{language}.json").Text(key) == "")
                    yield return $"text '{key}' in {language}.json";
        var tuning = Balancing.Instance;
        List<PowerUp.PowerUpWeights>[] tables = [tuning.PowerUpWeightFirstScoreThird, tuning.PowerUpWeightSecondScoreThird, tuning.PowerUpWeightLastScoreThird];
        if (!Array.TrueForAll(tables, rows => rows.Exists(row => row.PowerUpType == type) && rows.Sum(row => row.Weight) == 100))
            yield return "chance in each PowerUpWeight… of balancing.json, or the chances don't add up to 100";
    }
}
