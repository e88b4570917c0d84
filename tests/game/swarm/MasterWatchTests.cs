using SubSwarmState = Skirmora.SwarmLogic.SwarmController.SubSwarmState;

namespace Skirmora.Tests;

/// <summary>When a player complains about a master that hasn't decided a fight for a while.</summary>
public sealed class MasterWatchTests : IDisposable
{
    readonly Battle battle = new();

    /// <summary>Each player's game has its own watch.</summary>
    static MasterWatch? watch;

    public void Dispose() => battle.Dispose();

    /// <param name="others">
    /// Which army the first one is said to fight: 0 for itself, because an army always touches itself, or 1 for another, which is too far away.
    /// </param>
    /// <param name="decidedAt">
    /// The second in which the master decides a fight. In the last row, its connection breaks for three seconds just as armies meet again.
    /// </param>
    [Theory]
    [InlineData(0, SubSwarmState.Normal, 99, true)]
    [InlineData(0, SubSwarmState.Invincible, 99, false)]
    [InlineData(1, SubSwarmState.Normal, 99, false)]
    [InlineData(0, SubSwarmState.Normal, 13, false)]
    public void HeComplainsOnlyOfAFightThatIsStillToBeFought(int others, SubSwarmState state, int decidedAt, bool complains)
    {
        var (anna, bo) = (battle.Join("Anna", Arena.Prepare), battle.Join("Bo", Arena.Prepare));
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        anna.Do(() => UnitCreator.Instance!.CreateBots(2));
        battle.Wait(1);
        var complaints = 0;
        bo.Cable.Overhear = sent => complaints += sent[0] == (byte)ClientMessage.ReportMaster ? 1 : 0;
        var number = (int)state;
        bo.Do(() => watch = new());
        for (var steps = 0; steps < 20 / Time.Step; steps++)
        {
            var (meets, isDecided) = (steps % 100 == 0, steps == 20 * decidedAt);
            bo.Do(() =>
            {
                var armies = SwarmsController.Instance!.GetAllSwarmGroups();
                var (one, other) = (armies[0].GetSwarms()[0], armies[others].GetSwarms()[0]);
                one.CurrentSubSwarmState = (SubSwarmState)number;
                if (meets)
                    watch!.AwaitFight(one, other);
                if (isDecided)
                    watch!.BeginAnew();
                watch!.Step();
            });
            battle.Wait(Time.Step);
        }
        Assert.Equal(complains, complaints > 0);
    }
}
