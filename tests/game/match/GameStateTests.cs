namespace Skirmora.Tests;

public sealed class GameStateTests : GameTest
{
    static GameState State => GameState.Instance!;

    static void TellTime(int year) => TimeController.OnServerTimeAvailable.Raise(true, new DateTime(year, 3, 1, 0, 0, 0, DateTimeKind.Utc));

    [Theory]
    [InlineData(2016, 2016)]
    [InlineData(2015, 1)]
    public void TheIdentityIsKept(int registeredIn, int knownLater)
    {
        Add(new GameState());
        State.LoadDeviceID();
        var device = State.DeviceId;
        TellTime(registeredIn);
        TellTime(2020);
        State.SaveValues();

        Add(new GameState());
        State.LoadValues();
        Assert.Equal((device, knownLater), (State.DeviceId, State.RegisteredAt.Year));
        Assert.DoesNotContain(GameState.Password, Settings.Text("state"));
    }

    [Fact]
    public void EveryModeOfPlayHasItsRules()
    {
        Add(new GameState());
        var rules = Enum.GetValues<GameState.PlayMode>().Select(mode =>
        {
            State.CurrentPlayMode = mode;
            return MatchRules.Now;
        }).ToArray();
        Assert.Distinct(rules);
        Assert.All(rules, static rule => Assert.True(Texts.Get(rule.Goal) != rule.Goal, $"content/texts has no \"{rule.Goal}\""));

        // Until the player has finished the tutorial, its rules apply in every mode, so the player can't leave.
        Add(new TutorialController()).CurrentTutorialStep = 3;
        Assert.False(MatchRules.Now.MayLeave);
        TutorialController.Instance!.CurrentTutorialStep = TutorialController.DoneStep;
        Assert.True(MatchRules.Now.MayLeave);
    }
}
