using System.Numerics;
using Skirmora.Quillfen.Sound;
using Skirmora.SwarmLogic;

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

        Assert.Equal(0, AnswersTo(other));
        Assert.Equal(1, AnswersTo(own));
        Assert.Equal(0, AnswersTo(own));
        Pass(Tuning.MinTimeBetweenArmyResponseSounds);
        Assert.Equal(1, AnswersTo(own));
    }

    static int AnswersTo(SwarmGroupController army)
    {
        var before = Sounds.Voices.ToHashSet();
        army.RequestOnMoveToPoint(army.GetGroupCenter() + Vector3.UnitZ);
        return Sounds.Voices.Count(voice => !before.Contains(voice));
    }
}
