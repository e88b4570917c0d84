namespace Skirmora.ConquerObjects;

/// <summary>A shrine that gives its conqueror a power-up. Armies with few points tend to get better ones.</summary>
public sealed class PowerUp(SceneObject goPowerUpRig, Volume collider) : VanishingObject(goPowerUpRig, "shrine/full", "shrine/empty", collider, farewell: 2)
{
    public enum PowerUpType
    {
        None,
        Bomb,
        BoidMagnet,
        PowerStar,
    }

    /// <summary>An army's position between the bottom and the top of the score table.</summary>
    public enum ScoreSegment
    {
        AllEqual,
        First,
        Second,
        Last,
    }

    /// <summary>The chance that a shrine gives this power-up, in per cent.</summary>
    public sealed class PowerUpWeights
    {
        public PowerUpType PowerUpType { get; set; }
        public int Weight { get; set; }
    }

    /// <summary>
    /// The army that has conquered the shrine but not received its power-up yet; 0 for none. It stays 0 on a peer that hears of the conquest long
    /// after the others: the army's state then tells that peer about the power-up.
    /// </summary>
    int winner;

    /// <summary>
    /// Raised on every peer with the conqueror's id, its power-up, the shrine's place, and whether the power-up came from a shrine (always true).
    /// </summary>
    public static Signal<int, PowerUpType, Vector3, bool> OnPowerUpCollected { get; } = new();

    public override Type ObjectType => Type.PowerUp;
    public override float TimeToConquer => Balancing.Instance.ConquerTimePowerUp;
    public override float TimeCoolDown => Balancing.Instance.CoolDownPowerUp;

    protected override void Created()
    {
        base.Created();
        Shared.Receive<byte, byte, int>("ReceivePowerUp", From.Master, ReceivePowerUp);
        Shared.Made += () => PowerUpController.Instance?.SetupNewPowerUp(Shared, Object);
    }

    protected override void UseObjectEffect()
    {
        winner = CurrentOwner;
        if (IsMaster)
            Draw();
    }

    protected override void OnAppearance(bool isThere)
    {
        if (isThere)
            winner = 0;
    }

    /// <summary>Chooses the power-up. Only the master does so, because score tables may differ between peers.</summary>
    void Draw()
    {
        var seed = LastTime ^ NetworkId;
        var first = PowerUpDraw.Next(SegmentOf(winner), seed);
        var second = SwarmsController.Instance?.GetSwarmGroupByID(winner) is { HasGoat: true } ? PowerUpDraw.NextForGoat(seed) : PowerUpType.None;
        Shared.Call("ReceivePowerUp", To.All, (byte)first, (byte)second, LastTime);
    }

    /// <summary>Gives the winner its power-ups. Called once for each conquest.</summary>
    void ReceivePowerUp(byte first, byte second, int number)
    {
        var army = SwarmsController.Instance?.GetSwarmGroupByID(winner);
        winner = 0;
        if (army == null || PowerUpKind.Of((PowerUpType)first) is not { Type: var won })
            return;
        army.CurrentPowerUpManager.SetNewPowerUp(won, PowerUpKind.Of((PowerUpType)second)?.Type ?? PowerUpType.None, number);
        if (army.IsMine())
            GameController.Instance?.RegisterAndGiveXpGain(Balancing.Instance.PowerUpCaptureRewardXp);
        OnPowerUpCollected.Raise(army.GetGroupID(), won, Object.Position, true);
    }

    static ScoreSegment SegmentOf(int armyId) => LeaderboardController.Instance is { } table
        ? SegmentOf(table.GetScoreOfPlayer(armyId), table.GetLastPlayerScore(), table.GetLeaderScore())
        : ScoreSegment.AllEqual;

    /// <summary>Splits the range between the lowest score and the leader's into thirds, and returns the third that contains this score.</summary>
    public static ScoreSegment SegmentOf(uint score, uint last, uint leader)
    {
        if (leader <= last)
            return ScoreSegment.AllEqual;
        var third = (leader - last) / 3;
        return score < last + third ? ScoreSegment.First : score < last + 2 * third ? ScoreSegment.Second : ScoreSegment.Last;
    }
}
