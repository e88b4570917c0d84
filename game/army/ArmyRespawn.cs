namespace Skirmora.SwarmLogic;

/// <summary>Respawns a dead army.</summary>
public sealed class ArmyRespawn(SwarmGroupController army, ArmySwarms swarms, ArmyBot bot)
{
    /// <summary>Seconds that a bot waits to respawn after its death has been shown.</summary>
    const float BotDelay = 5;

    /// <summary>Minimum seconds between an army's death and its respawn.</summary>
    const float ShortestRest = 2;

    /// <summary>Whether the army returns as soon as no contest makes it wait, whatever the player is looking at.</summary>
    bool isWanted;

    /// <summary>
    /// Whether the army may respawn: not right after its death, nor during the last-man-standing contest. Only the master checks this, because after
    /// a connection problem, other peers can hear of the death and the respawn at the same moment.
    /// </summary>
    public bool MayReturn =>
        !Multiplayer.Client.Room.IsMaster || army.IsOwner()
        || !army.HasLivedSince(Multiplayer.Client.Time - ShortestRest) && LiveMissionController.Instance is not { MustFallenWait: true };

    /// <summary>Seconds for which a swarm is invincible after it respawns.</summary>
    public int InvincibleTime
    {
        get
        {
            var (players, bots) = MatchRules.Now.Protection;
            return (int)MathF.Round(Balancing.Instance.TimeInInvincibleStateAtRespawn * (army.IsPlayerGroup() ? players : bots));
        }
    }

    Action Return => field ??= Want;

    /// <summary>Respawns a dead bot after a delay.</summary>
    public void AwaitBot()
    {
        if (!army.IsPending(Return))
            army.After(BotDelay, Return);
    }

    /// <summary>Respawns the army at once or, during a contest in which the dead must wait, at its end.</summary>
    public void Want() => isWanted = true;

    /// <summary>Called in every physics step.</summary>
    public void Step()
    {
        if (!isWanted || ContestRules.Now.MustWaitAfterDeath)
            return;
        isWanted = false;
        // If another peer runs the army by now, it does this. Nobody returns to a match that is over.
        if (!army.IsOwner() || army.IsAlive() || GameController.Instance is { CurrentMatch: GameController.MatchState.None })
            return;
        if (!army.IsPlayerGroup() && SwarmSpawnController.Instance is { MayBotStayAway: true })
            army.Object.Destroy();
        else
            Order(isBot: !army.IsPlayerGroup());
    }

    /// <summary>Tells all peers to respawn the army at the spawn point of its seat.</summary>
    public void Order(bool isBot)
    {
        var seat = isBot ? bot.Seat : NetworkController.Instance?.UsedSlot;
        var place = UnitCreator.Instance?.EvaluateSpawnPosition(seat ?? 0, isBot) ?? Vector3.Zero;
        army.Network.SendRespawn(Helpers.Vector3ToVector2(place), 1, (byte)army.HeroId, isBot);
    }

    /// <summary>Respawns the army as one small swarm.</summary>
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
