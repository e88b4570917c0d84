namespace Skirmora.Tests;

public sealed class GuiShowDebugTests : PlayerTest
{
    [Fact]
    public void DevelopersGetWhatTheyNeedByAKey()
    {
        Start();
        Pass(5);
        Input.Press(Key.F1);
        Input.Release(Key.F1);
        Pass(0.5);
        var (gold, level) = (CurrencyGold.Gold, Level.PlayerLevel);
        Click(Find("GOLD +5000"));
        Click(Find("LEVEL +1"));
        Assert.Equal((gold + 5000, level + 1), (CurrencyGold.Gold, Level.PlayerLevel));
        Click(Find("GOLD 0"));
        Click(Find("LEVEL 1"));
        Assert.Equal((0, 1), (CurrencyGold.Gold, Level.PlayerLevel));
        Click(Find("MatchMaking Enabled"));
        Assert.False(NetworkController.Instance!.IsMatchMakingEnabled);
        Find("MatchMaking Disabled");
        foreach (var (button, phase) in new[]
        {
            ("LEAGUE: JOIN", Phase.Joining), ("LEAGUE: INVITE", Phase.Prewarm), ("LEAGUE: PLAY", Phase.Playing), ("LEAGUE: END", Phase.Ended),
        })
        {
            Click(Find(button));
            Assert.Equal(phase, LeagueController.GetCurrentLeagueState());
        }
    }

    [Fact]
    public void PlayersGetNothingByThatKey()
    {
        DebugController.IsDebugBuild = false;
        Start();
        Pass(5);
        Input.Press(Key.F1);
        Input.Release(Key.F1);
        Pass(0.5);
        Assert.DoesNotContain(Buttons(), button => button.Caption.Text.Contains("GOLD"));
    }

    static IEnumerable<TextButton> Buttons() => Canvas.Shown.SelectMany(Seen<TextButton>);

    static TextButton Find(string text) => Buttons().Single(button => button.Caption.Text == text);
}
