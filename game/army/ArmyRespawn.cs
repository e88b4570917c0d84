namespace Skirmora.SwarmLogic;

/// <summary>How a dead army comes back.</summary>
public sealed class ArmyRespawn(SwarmGroupController army, ArmySwarms swarms, ArmyBot bot)
{
    /// <summary>Seconds that a bot waits after its death was shown.</summary>
    const float BotDelay = 5;

    /// <summary>Every player sees for at least this many seconds who beat them.</summary>
    const float ShortestRest = 2;

    /// <summary>
    /// Nobody comes back the moment they fall, nor during the contest for the last man standing. Only the master judges that: after a
    /// silence, the news of both can reach the others at once.
    /// </summary>
    public bool MayReturn =>
        !Multiplayer.Client.Room.IsMaster || army.IsOwner()
        || !army.HasLivedSince(Multiplayer.Client.Time - ShortestRest) && LiveMissionController.Instance is not { MustFallenWait: true };

    /// <summary>Seconds for which nobody can harm a swarm that has just arrived.</summary>
    public int InvincibleTime
    {
        get
        {
            var (players, bots) = MatchRules.Now.Protection;
            return (int)MathF.Round(Balancing.Instance.TimeInInvincibleStateAtRespawn * (army.IsPlayerGroup() ? players : bots));
        }
    }

    Action Return => field ??= BringBotBack;

    /// <summary>Brings a dead bot back after a while.</summary>
    public void AwaitBot()
    {
        if (!army.IsPending(Return))
            army.After(BotDelay, Return);
    }

    /// <summary>By now the bot may belong to another player, who will bring it back.</summary>
    void BringBotBack()
    {
        if (army.IsOwner())
            Order(isBot: true, isForced: false);
    }

    /// <summary>Tells all peers to bring the army back, at the spawn point of its seat.</summary>
    /// <param name="isForced">Even in a contest in which the fallen must wait.</param>
    public void Order(bool isBot, bool isForced)
    {
        if (!isForced && ContestRules.Now.MustWaitAfterDeath)
            return;
        var seat = isBot ? bot.Seat : NetworkController.Instance?.UsedSlot;
        var place = UnitCreator.Instance?.EvaluateSpawnPosition(seat ?? 0, isBot) ?? Vector3.Zero;
        army.Network.SendRespawn(Helpers.Vector3ToVector2(place), 1, (byte)army.HeroId, isBot);
    }

    /// <summary>The army starts over, as one small swarm.</summary>
    public void Begin(Vector2 place, byte legions)
    {
        swarms.ParkAll();
        var sizes = Balancing.Instance.PlayerLegionToBoidSize;
        swarms.DeployNext(new()
        {
            BoidCount = sizes[Math.Clamp(legions - 1, 0, sizes.Count - 1)],
            SwarmState = (byte)SwarmController.SwarmState.Spawn,
            SpawnPosition = place,
        }, hasHero: true)?.SetInvincible(InvincibleTime);
        if (!army.IsPlayerGroup() && army.IsOwner())
            army.AiVision.EnableAi();
        army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }
}
