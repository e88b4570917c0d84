namespace Skirmora.Tests;

/// <summary>What players do to each other besides fighting: emojis and head hunts, over connections with a delay of 150 ms.</summary>
public sealed class TauntTests : WholeGameTest
{
    public TauntTests() => battle.Delay = 0.15;

    /// <summary>Records the emojis, hunts and rewards that one player sees.</summary>
    sealed class Witness : Component
    {
        protected override void Activated()
        {
            Faces.Clear();
            Hear(SwarmGroupController.OnEmojiRequested, (army, face) => Faces.Add($"{army.GetPlayerName()} {face}"));
            Hear(EventController.OnKillEventTriggered, (_, army) => Faces.Add($"hunts {army.GetPlayerName()}"));
            Hear(EventController.OnEventRewarded, (isHunter, reward) => Faces.Add($"{(isHunter ? "hunter" : "target")} {reward.RewardValue}"));
        }
    }

    static void Note() => Scenes.Lasting.Add(new SceneObject("witness") { Components = { new Witness() } });

    /// <summary>What a player has seen. Each player runs a separate copy of the game, with its own static fields.</summary>
    static readonly List<string> Faces = [];

    static string Seen(GamePlayer player) => player.Ask(() =>
    {
        var seen = string.Join(", ", Faces);
        Faces.Clear();
        return seen;
    });

    static int Edges(GamePlayer player) => player.Ask(() => SceneObject.Find("emoji") == null ? 0 : 1);

    [Fact]
    public void EverybodySeesAFaceOnceAndNobodyCanFloodTheOthers()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        PressBattle(bo);
        battle.DoAll(Note);

        bo.Do(() =>
        {
            for (var face = 2; face < 30; face++)
                SwarmGroupController.Instance!.SendEmojiReaction(face, isInViewportEmoji: true);
        });
        battle.Wait(1);
        Assert.Equal(("BO 2", "BO 2"), (Seen(anna), Seen(bo)));

        // This emoji appears above the army. Only the player who sends it also sees it in the middle of the screen.
        battle.Wait(1);
        bo.Do(() => SwarmGroupController.Instance!.SendEmojiReaction(-1, isInViewportEmoji: false));
        battle.Wait(1);
        Assert.Equal(("", 1), (Seen(anna), Edges(anna)));
        Assert.StartsWith("BO ", Seen(bo));
        battle.Wait(4);
        Assert.Equal(0, Edges(anna));

        // There is no emoji 7, so Anna sees nothing.
        bo.Do(() => SwarmGroupController.Instance!.SendEmojiReaction(7, isInViewportEmoji: true));
        battle.Wait(1);
        Assert.Equal("", Seen(anna));
    }

    [Fact]
    public void AllHuntForTheLeaderWhoeverComesLateOrLeaves()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        PressBattle(bo);
        battle.DoAll(Note);
        Lead(bo, 700);
        battle.Wait(1);
        Assert.Equal(("hunts BO", "hunts BO"), (Seen(anna), Seen(bo)));

        var cleo = Start("CLEO");
        cleo.Do(Note);
        PressBattle(cleo);
        battle.Wait(1);
        Assert.Equal("hunts BO", Seen(cleo));
        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        battle.Wait(1);

        var (gold, hunted) = (cleo.Ask(() => CurrencyGold.Gold), bo.Client.LocalPlayer.Actor);
        var hunter = cleo.Client.LocalPlayer.Actor;
        foreach (var player in new[] { bo, cleo })
            player.Do(() => SwarmGroupController.OnPlayerKilled.Raise(hunted, hunter, true, SwarmController.HitByType.None));
        Assert.Equal(("", "hunter 100"), (Seen(bo), Seen(cleo)));
        Assert.Equal(gold + 100, cleo.Ask(() => CurrencyGold.Gold));

        // The next hunt begins only after a pause. The new master starts it, because Anna has left.
        Lead(cleo, 900);
        battle.Wait(60);
        Assert.Equal(("", ""), (Seen(bo), Seen(cleo)));
        battle.Wait(20);
        Lead(cleo, 10);
        battle.Wait(1);
        Assert.Equal(("hunts CLEO", "hunts CLEO"), (Seen(bo), Seen(cleo)));
        battle.Wait(46);
        Assert.Equal(("", "target 50"), (Seen(bo), Seen(cleo)));
    }

    /// <summary>A player who is cut off when a hunt begins, even the master, still takes part in it, and in the next one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void ASilenceCostsNobodyAHunt(int silent)
    {
        GamePlayer[] players = [Start("ANNA"), Start("BO"), Start("CLEO")];
        foreach (var player in players)
            PressBattle(player);
        var bo = players[1].Client.LocalPlayer.Actor;
        battle.DoAll(() => SwarmsController.Instance!.GetAllSwarmGroups().ForEach(army => army.GetSwarms().ForEach(swarm => swarm.SetInvincible(1000))));
        players[silent].Cable.IsCut = true;
        Lead(players[1], 700);
        battle.Wait(12);
        players[silent].Cable.IsCut = false;
        battle.Wait(3);
        Assert.Equal([bo, bo, bo], players.Select(Hunted));
        battle.Wait(20);
        // If the master was cut off, the next master started the hunt later, so the time of its end varies. It must end for all at once.
        battle.Until(() => players.Any(static player => Hunted(player) == 0));
        battle.Wait(0.3);
        Assert.Equal([0, 0, 0], players.Select(Hunted));

        battle.Wait(72.5);
        Lead(players[1], 10);
        battle.Until(() => Hunted(players[1]) != 0);
        battle.Wait(0.5);
        Assert.Equal([bo, bo, bo], players.Select(Hunted));
    }

    [Fact]
    public void AHuntEndsWhenItsTargetLeavesAndAllWaitForTheNextOne()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        PressBattle(bo);
        Lead(bo, 700);
        battle.Wait(1);
        bo.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        battle.Wait(1);
        Assert.Equal(0, Hunted(anna));

        // Cleo joins during the pause between hunts, and becomes the master. She must know how long the pause lasts.
        var cleo = Start("CLEO");
        PressBattle(cleo);
        battle.Wait(1);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        battle.Until(() => cleo.Client.Room.IsMaster);
        Lead(anna, 800);
        battle.Wait(5);
        Assert.Equal((0, 0), (Hunted(anna), Hunted(cleo)));
        // Only an army that is alive can be hunted, and there are bots about.
        var leader = anna.Client.LocalPlayer.Actor;
        battle.DoAll(() => SwarmsController.Instance?.GetSwarmGroupByID(leader)?.GetSwarms()[0].SetInvincible(1000));
        battle.Wait(65);
        Lead(anna, 10);
        battle.Wait(1);
        Assert.Equal((1, 1), (Hunted(anna), Hunted(cleo)));
    }

    /// <summary>The army that a player is hunting now; 0 for none.</summary>
    static int Hunted(GamePlayer player) => player.Ask(() => EventController.Instance is { ActiveEvent: not null } hunt ? hunt.Target : 0);

    void Lead(GamePlayer player, int score)
    {
        var (number, id) = (player.Client.LocalPlayer.Actor, player.Client.LocalPlayer.UserId);
        battle.DoAll(() => LeaderboardController.Instance?.AddScoreToPlayer(
            number, id, score, kill: 0, death: 0, status: 0, LeaderboardController.PointIncreaseSource.LiveMission));
    }
}
