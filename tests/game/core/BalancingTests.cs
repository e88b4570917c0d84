using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class BalancingTests : GameTest
{
    static readonly FieldInfo[] Fields = typeof(Balancing).GetFields(BindingFlags.Public | BindingFlags.Instance);

    int updates;

    public BalancingTests() => Balancing.OnBalancingUpdated.Add(Count);

    public override void Dispose()
    {
        Balancing.OnBalancingUpdated.Remove(Count);
        base.Dispose();
    }

    void Count() => updates++;

    [Fact]
    public void NoValueLosesItsNameTypeOrDefault()
    {
        var lost = BalancingDefaults.Table.Split('\n').Except(Describe(new())).ToList();
        Assert.True(lost.Count == 0, $"Tuning files rely on these. New numbers for them belong in content/data/balancing.json:\n{string.Join('\n', lost)}");
    }

    [Fact]
    public void TheShippedTuningFileKeepsTheScenesValues()
    {
        var balancing = Add(new Balancing());
        var scene = Describe(balancing);
        Assert.True(balancing.UsePlayTime);

        Until(() => updates > 0);

        Assert.Equal(scene, Describe(balancing));
        Assert.Equal(["The tuning file is applied."], Lines);
    }

    [Fact]
    public void TheSceneGivesWhatHasNoDefault()
    {
        var values = (JsonObject)Content.ReadJson("data/balancing.json")!;
        var authored = Fields.Where(field => field.CustomAttributes.Any(mark => mark.AttributeType.Name == "AuthoredAttribute"));
        Assert.Equal([], authored.Select(field => field.Name).Where(name => !values.ContainsKey(name)));

        var balancing = Add(new Balancing());
        Assert.Equal(Enum.GetValues<AiStrength>(), balancing.BotDifficulties.Select(row => row.Strength));
        Assert.All(balancing.PlayerLevels, row => Assert.Equal(1, row.AvailableAis.Sum(bots => bots.Probability), 3));
        ChestOffer[] chests = [balancing.MetaChest!, balancing.ChestAd!, balancing.ChestVideo!];
        Assert.All(chests, chest => Assert.True(
            chest.ChestContents.Sum(content => content.Probability) == 100,
            $"The probabilities must add up to 100: {string.Join(", ", chest.ChestContents.Select(content => $"{content.ProductID} {content.Probability}"))}"));
        // The tutorial's chests give these to the player, so the list of possible contents must include them.
        string[] given = ["Rubies", "1040", "1031", "105", "1041"];
        Assert.Empty(given.Except(balancing.MetaChest!.ChestContents.Select(content => content.ProductID)));
    }

    [Fact]
    public void ATuningFileResetsWhatItLacksButKeepsWhatHasNoDefault()
    {
        var balancing = Fetch("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'BestPlayerScoreDeficitToNerfAi':-500}"}""");

        Assert.Equal((60, -500), (balancing.PowerUpBoidMagnetBoidCount, balancing.BestPlayerScoreDeficitToNerfAi));
        Assert.False(balancing.UsePlayTime);
        Assert.Equal(140, balancing.GetSwarmDamage(9));
        Assert.Equal(AiStrength.VeryHard, balancing.BotDifficulties[4].Strength);
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("{}")]
    [InlineData("""{"data":null}""")]
    [InlineData("""{"data":{"PowerUpBoidMagnetBoidCount":60}}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'UrlAboutUs':'it's'}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'PointsPerKill':'many'}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'SwarmRadius':null}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'SwarmRadius':[1,2,3,4,5,6,7,8,9]}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'PlayerLegionToBoidSize':[5,25]}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'TimeToSkipCurve':[]}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'TimeToSkipCurve':[null]}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'PlayerLevels':[{'AvailableAis':[null]}]}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'GoldToRubiesFactor':0}"}""")]
    [InlineData("""{"data":"{'PowerUpBoidMagnetBoidCount':60,'MaxBonusCardProbIncPerPurchase':1e39}"}""")]
    public void ABrokenTuningFileChangesNothing(string file)
    {
        var balancing = Fetch(file);

        Assert.Equal(50, balancing.PowerUpBoidMagnetBoidCount);
        Assert.True(balancing.UsePlayTime);
        Assert.Contains("No Balancing data found!", Lines);
    }

    [Theory]
    [InlineData(0, "Nobody answers.", "Nobody answers.")]
    [InlineData(503, "", "The tuning file can't be had, its server answers 503.")]
    public void AServerThatFailsIsReportedAndChangesNothing(int status, string error, string told)
    {
        Web.Fake = _ => new(status, """{"data":"{'PowerUpBoidMagnetBoidCount':60}"}""") { Error = error };
        var balancing = Add(new Balancing());
        Until(() => updates > 0);

        Assert.Equal(50, balancing.PowerUpBoidMagnetBoidCount);
        Assert.Equal([told], Errors);
        Errors.Clear();
    }

    [Fact]
    public void WithoutUpdatesNothingIsFetched()
    {
        Web.Fake = request => throw new InvalidOperationException(request.Url);
        Add(new Balancing(dontUpdateBalancing: true));
        App.Frame();
        Assert.Equal(1, updates);
    }

    [Theory]
    [InlineData("""{"values":{"invite_rewards":[["gold",100.9],["wood",5],["gems",3]]}}""", "[Gold 100, Gold 5, Rubies 3]")]
    [InlineData("""{"values":{"invite_rewards":[["wood",5],{"gold":1},7,["globes","2"],["globes",2]]}}""", "[None 5, Globes 2]")]
    [InlineData("""{"values":{"invite_rewards":[]}}""", "[]")]
    [InlineData("""{"values":{"invite_rewards":"none"}}""", "[Gold 1]")]
    [InlineData("{}", "[Gold 1]")]
    public void TheServersConfigurationReplacesTheInviteRewards(string config, string rewards)
    {
        var balancing = new Balancing { LeagueInviteRewards = [new(RewardType.Gold, 1)] };
        balancing.ParseConfigJSON((JsonObject)JsonNode.Parse(config)!);
        Assert.Equal(rewards, Text(balancing.LeagueInviteRewards));
    }

    [Fact]
    public void AServerCantNameGiftsWithoutEnd()
    {
        var balancing = new Balancing();
        var gifts = new JsonArray([.. Enumerable.Range(0, 5000).Select(_ => new JsonArray("gold", 1))]);
        balancing.ParseConfigJSON(new() { ["values"] = new JsonObject { ["invite_rewards"] = gifts } });
        Assert.Equal(100, balancing.LeagueInviteRewards.Count);
    }

    [Theory]
    [InlineData(49, 0)]
    [InlineData(1299, 25)]
    [InlineData(-51, -1)]
    public void GoldIsWorthRubies(int gold, int rubies) => Assert.Equal(rubies, new Balancing().ConvertGoldToRubies(gold));

    [Theory]
    [InlineData(0, 60)]
    [InlineData(10, 300)] // 10 gold x 0.5 minutes
    [InlineData(100.4f, 6000)] // beyond the end of the curve, its last value applies, and the result is rounded: 100 gold x 1 minute
    [InlineData(5000, 6000)]
    public void DearUpgradesTakeLonger(float gold, int seconds)
    {
        var balancing = new Balancing { GoldToTimeCurve = new((0, 0.5f), (50, 0.5f), (100.3f, 1)) };
        Assert.Equal(seconds, balancing.CalcTimeOnPrice(gold));
    }

    [Theory]
    [InlineData(3, 5)]
    [InlineData(1800, 15)] // 30 minutes x 0.5 rubies
    [InlineData(7200, 60)]
    [InlineData(999999, 60)]
    public void SkippingCostsRubies(float seconds, int rubies)
    {
        var balancing = new Balancing { TimeToSkipCurve = new((0, 0.5f), (120, 0.5f)) };
        Assert.Equal(rubies, balancing.CalcSkipPrice(seconds));
    }

    [Fact]
    public void ListsAreSearched()
    {
        var balancing = new Balancing();
        Assert.Equal(0, balancing.GetPreOfferwallTaskIndex(PreOfferwallType.NativeShareEverywhere));
        Assert.Equal(-1, balancing.GetPreOfferwallTaskIndex(PreOfferwallType.RewardedVideo));
        Assert.Equal("Team 3", balancing.GetLeagueTeamById(3)?.TeamName);
        Assert.Null(balancing.GetLeagueTeamById(5));
    }

    Balancing Fetch(string file)
    {
        Web.Fake = _ => new(200, file);
        var balancing = Add(new Balancing());
        Until(() => updates > 0);
        App.Frame();
        Assert.Equal(1, updates);
        return balancing;
    }

    /// <summary>Waits for files, which are read in the background and may be ready in any frame.</summary>
    static void Until(Func<bool> condition) => Patience.Until(() =>
    {
        App.Frame();
        return condition();
    });

    static IEnumerable<string> Describe(Balancing balancing) =>
        Fields.Select(field => $"{Name(field.FieldType)} {field.Name} = {Text(field.GetValue(balancing))}".TrimEnd()).ToArray();

    static string Name(Type type) =>
        type.IsArray ? $"{Name(type.GetElementType()!)}[]"
        : type.IsGenericType ? $"List<{Name(type.GenericTypeArguments[0])}>"
        : Type.GetTypeCode(type) switch
        {
            _ when type.IsEnum => type.Name,
            TypeCode.Int32 => "int",
            TypeCode.UInt32 => "uint",
            TypeCode.UInt16 => "ushort",
            TypeCode.Single => "float",
            TypeCode.Boolean => "bool",
            TypeCode.Byte => "byte",
            TypeCode.String => "string",
            _ => type.Name,
        };

    static string Text(object? value) => value switch
    {
        null => "",
        string text => text,
        bool isOn => isOn ? "true" : "false",
        Reward reward => $"{reward.RewardType} {reward.RewardValue} {reward.Payload}".TrimEnd(),
        PowerUp.PowerUpWeights weight => $"{weight.PowerUpType} {weight.Weight}",
        LeagueTeam team => $"{team.TeamId} {team.TeamName}",
        BotDifficulty or PlayerLevel => "?",
        Color color => $"#{color.R:X2}{color.G:X2}{color.B:X2}",
        Vector2 vector => $"({vector.X}, {vector.Y})",
        Curve curve => Text(curve.Keys.Select(key => key.Value)),
        IEnumerable items => $"[{string.Join(", ", items.Cast<object>().Select(Text))}]",
        _ => string.Create(CultureInfo.InvariantCulture, $"{value}"),
    };
}
