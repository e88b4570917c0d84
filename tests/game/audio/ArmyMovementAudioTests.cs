namespace Skirmora.Tests;

public sealed class ArmyMovementAudioTests : BattleTest
{
    [Fact]
    public void OnlyTheOwnArmyAnswersAndNotAllTheTime()
    {
        Add(new AudioController());
        var own = Place(10, Vector2.Zero, isPlayers: true).ParentGroup!;
        var other = Place(10, new(60, 0)).ParentGroup!;
        Pass(3);

        const int orders = 20;
        var answers = 0;
        for (var i = 0; i < orders; i++)
        {
            Assert.Equal(0, AnswersTo(other));
            answers += AnswersTo(own);
            Assert.Equal(0, AnswersTo(own));
            Pass(Tuning.MinTimeBetweenArmyResponseSounds);
        }
        // Soldiers answer only about half of the orders. The others are answered by the hero, who is silent in this test.
        Assert.InRange(answers, orders / 4, orders * 3 / 4);
    }

    static int AnswersTo(SwarmGroupController army)
    {
        var before = Sounds.Voices.ToHashSet();
        army.RequestOnMoveToPoint(army.GetGroupCenter() + Vector3.UnitZ);
        return Sounds.Voices.Count(voice => !before.Contains(voice));
    }

    [Fact]
    public void StepsAreHeardWhileTheirArmyWalksAndTheLessTheFartherItIs()
    {
        Add(new AudioController());
        var own = Place(10, Vector2.Zero, isPlayers: true).ParentGroup!;
        var enemies = new[] { 10f, 40, 100 }.Select(distance => Place(10, new(distance, 0)).ParentGroup!).ToArray();
        Pass(1);
        Assert.Empty(Steps());

        var loudest = Order(own);
        Assert.Equal(AudioLocator.GetAudio().CreateLoop(SoundId.Running)!.Volume, loudest, tolerance: 0.001);
        Assert.InRange(Order(enemies[0]) / loudest, 0.8, 0.95);
        Assert.InRange(Order(enemies[1]) / loudest, 0.4, 0.6);
        Assert.Equal(0, Order(enemies[2]));

        // Three armies can be heard. When one of them halts, only its own steps fall silent.
        Assert.Equal(3, Steps().Length);
        own.GetSwarms()[0].MoveToGroupCenter(own.GetGroupCenter());
        Pass(1);
        Assert.Equal(2, Steps().Length);
        own.RequestOnMoveToPoint(own.GetGroupCenter() + Vector3.UnitZ);
        Pass(1);
        Assert.Equal(3, Steps().Length);

        // Makes one army walk, and returns how loud its steps are.
        static float Order(SwarmGroupController army)
        {
            var before = Steps();
            army.RequestOnMoveToPoint(army.GetGroupCenter() + Vector3.UnitZ);
            Pass(0.6);
            return Steps().Except(before).SingleOrDefault()?.Volume ?? 0;
        }

        static Voice[] Steps() => [.. Sounds.Voices.Where(static voice => voice.IsLooping && voice.Channel == Sounds.Effects)];
    }
}
