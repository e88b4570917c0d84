using SwarmState = Skirmora.SwarmLogic.SwarmController.SwarmState;

namespace Skirmora.SwarmLogic;

// How a dead army comes back.
public sealed partial class SwarmGroupController
{
    /// <summary>Seconds that a bot waits after its death was shown.</summary>
    const float BotRespawnDelay = 5;

    /// <summary>The bot may belong to another player by now, who brings it back.</summary>
    void DelayedBotRespawn()
    {
        if (IsOwner())
            Respawn(isBot: true, forceRespawn: false);
    }

    /// <summary>Brings the army back at the spawn point of its seat.</summary>
    /// <param name="forceRespawn">Even while the last man standing is looked for.</param>
    public void Respawn(bool isBot, bool forceRespawn)
    {
        if (!forceRespawn && LiveMissionController.Instance?.GetCurrentLiveMissionType() == LiveMissionType.LastManStanding)
            return;
        var seat = isBot ? swarmGroupAiController?.UsedSlot : NetworkController.Instance?.UsedSlot;
        var place = UnitCreator.Instance?.EvaluateSpawnPosition(seat ?? 0, isBot) ?? Vector3.Zero;
        networkSwarmGroup.SendRespawn(Helpers.Vector3ToVector2(place), 1, (byte)HeroId, isBot);
    }

    /// <summary>The army begins anew, as one small swarm.</summary>
    public void RequestRespawn(Vector2 pos, byte legions, byte heroID, bool isBot)
    {
        currentSwarmState = SwarmState.Normal;
        CurrentActiveHeroEffectType = Enums.EffectType.None;
        HeroId = heroID;
        while (IsAlive())
        {
            swarms[^1].DeactivateSwarm();
            AddSwarmToGroupPool(swarms[^1]);
        }
        var sizes = Balancing.Instance.PlayerLegionToBoidSize;
        AddSwarm(new()
        {
            BoidCount = sizes[Math.Clamp(legions - 1, 0, sizes.Count - 1)],
            SwarmState = (byte)SwarmState.Spawn,
            SpawnPosition = pos,
        }, hasHero: true, respawn: true);
        if (!isPlayerGroup && IsOwner())
            AiVision.EnableAi();
        UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>Seconds for which nobody can harm a swarm that has just come.</summary>
    public int GetInvincibleTimeForRespawn()
    {
        float seconds = Balancing.Instance.TimeInInvincibleStateAtRespawn;
        if (TutorialController.IsInTutorial)
            seconds *= isPlayerGroup ? 0.5f : 0.1f;
        return (int)MathF.Round(seconds);
    }
}
