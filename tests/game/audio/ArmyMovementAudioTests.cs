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
        // The others are left to the hero.
        Assert.InRange(answers, orders / 4, orders * 3 / 4);
    }

    static int AnswersTo(SwarmGroupController army)
    {
        var before = Sounds.Voices.ToHashSet();
        army.RequestOnMoveToPoint(army.GetGroupCenter() + Vector3.UnitZ);
        return Sounds.Voices.Count(voice => !before.Contains(voice));
    }
}
