namespace Skirmora.LiveMissions;

/// <summary>Won by whoever beats the most armies with bombs. Everybody gets a new bomb every few seconds.</summary>
public sealed class LiveMissionMineMarathon(LiveMissionData data) : KillContest(data)
{
    /// <summary>When each army gets its next bomb. Stored in real time, which also passes while the game is paused.</summary>
    readonly Dictionary<int, double> nextBombs = [];

    protected override void Activated()
    {
        base.Activated();
        Hear(PowerUpManager.OnPowerUpUsed, HandleOnPowerUpUsed);
    }

    void HandleOnPowerUpUsed(SwarmGroupController army, PowerUpType powerUp, Vector3 place)
    {
        if (powerUp == PowerUpType.Bomb)
            nextBombs[army.GetGroupID()] = Multiplayer.SaidAt + Balancing.Instance.LiveMissionMineMarathonCoolDown;
    }

    public float SecondsUntilBomb(SwarmGroupController army) =>
        (float)Math.Max(0, nextBombs.GetValueOrDefault(army.GetGroupID()) - Multiplayer.SaidAt);

    public override bool HasBomb(SwarmGroupController army) => SecondsUntilBomb(army) <= (army.IsOwner() ? 0 : Multiplayer.Tolerance);

    protected override bool Counts(HitByType hitByType, bool isOwnHand) =>
        !isOwnHand && hitByType is (HitByType.Bomb or HitByType.BombByRangeAttack);
}
