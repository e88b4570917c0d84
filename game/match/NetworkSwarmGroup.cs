namespace Skirmora;

/// <summary>Sends and receives all calls between an army and its copies on the other peers.</summary>
/// <remarks>Orders come from the army's owner; everything that changes its soldiers comes from the room's master.</remarks>
public sealed class NetworkSwarmGroup : Component
{
    /// <summary>What has changed in an army. Messages contain these numbers.</summary>
    public enum RequestType : byte
    {
        MoveToPoint,
        StoppMovement,
        Split,
        Merge,
        Formation,
        Update,
        RangeAttack,
        Fight,
        Teleport,
    }

    const byte LegionsOfReturn = 1;

    /// <summary>For each player, the number of their last request for the army's state, until it is answered.</summary>
    readonly Dictionary<RoomPlayer, int> questions = [];

    SharedObject shared = null!;
    SwarmGroupController army = null!;

    /// <summary>The timestamp of the newest state that was sent or received.</summary>
    double lastReceivePackage;

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        army = Object.Get<SwarmGroupController>()!;
        ReceiveOrders();
        ReceiveState();
        ReceiveJudgements();
    }

    void ReceiveOrders()
    {
        shared.Receive<Vector2>(
            "RequestOnMoveToPoint", From.Owner, targetPosition => army.RequestOnMoveToPoint(Helpers.Vector2ToVector3(targetPosition)));
        shared.Receive<Vector2>(
            "RequestOnStoppGroupMovement", From.Owner,
            targetPosition => army.RequestOnStoppGroupMovement(Helpers.Vector2ToVector3(targetPosition)));
        shared.Receive<Vector2, byte, byte, bool>("RequestRespawn", From.Owner, ComeBack);
        shared.Receive<int, int>("AddPotionBuff", From.Owner, army.AddPotionBuff);
        shared.Receive<int>("RequestPowerUpUsed", From.Owner, army.UsePowerUp);
        shared.Receive<RoomPlayer, int, int>("ReportStrike", From.Anybody, (sender, striker, struck) =>
        {
            if (sender == army.Owner)
                SwarmsController.Instance?.JudgeStrike(army, striker, struck);
        });
    }

    /// <summary>Respawns the army if it is dead and may return now. A player who could respawn at any time would never lose a fight.</summary>
    void ComeBack(Vector2 pos, byte legions, byte heroID, bool isBot)
    {
        if (army.IsAlive())
            return;
        if (army.MayReturn)
            army.RequestRespawn(UnitCreator.FindSpawnPoint(pos), Math.Min(legions, LegionsOfReturn), heroID, isBot);
        else
            army.TellSoon();
    }

    void ReceiveState()
    {
        shared.Receive<RoomPlayer, int>("OnRequestInitGroupUpdate", From.Anybody, (sender, question) =>
        {
            questions[sender] = question;
            this.AnswerSoon(Answer);
        });
        shared.Receive<RoomPlayer, byte[], int>("OnInitGroupUpdate", From.Master | From.Owner, (sender, groupPackageBytes, question) =>
        {
            // The owner may only send the army's first state. All others come from the master.
            if (GroupPackage.LendFrom(groupPackageBytes) is { } package
                && (sender == Multiplayer.Client.Room.Master || !army.IsKnown && IsBeginning(package)))
                army.OnInitGroupUpdate(package, question);
        });
        shared.Receive<byte[]>("OnGroupUpdate", From.Master, groupPackageBytes =>
        {
            if (GroupPackage.LendFrom(groupPackageBytes) is not { } package)
                return;
            // A timestamp in the distant future would make all later states look outdated.
            var time = Math.Min(package.Timestamp, Multiplayer.Client.Time + 1);
            if (time <= lastReceivePackage)
                return;
            lastReceivePackage = time;
            army.OnGroupUpdate(package);
        });
    }

    void Answer()
    {
        foreach (var (player, question) in questions)
            if (Multiplayer.Client.Room is { IsMaster: true } room && room.Players.Contains(player))
                army.RequestOnGroupUpdateForNewPlayer(question);
        questions.Clear();
    }

    /// <summary>Whether this can be the state of a new army: one small swarm without shields, potions or power-ups.</summary>
    static bool IsBeginning(GroupPackage package) =>
        package is { PotionId: 0, PowerUp1: 0, PowerUp2: 0, StarTime: 0, MagnetTime: 0, SwarmPackages: [{ ShieldCount: 0, SubSwarmState: <= (byte)SwarmController.SubSwarmState.Normal } swarm] }
        && swarm.BoidCount <= Balancing.Instance.PlayerLegionToBoidSize.Max();

    void ReceiveJudgements()
    {
        shared.Receive<int, byte, byte, byte>(
            "RequestDeactivateSwarm", From.Master, (swarmID, isSwarmMerge, hitByType, isLastManStandingRespawnKill) =>
                army.RequestDeactivateSwarm(swarmID, isSwarmMerge == 1, (HitByType)hitByType, isLastManStandingRespawnKill == 1));
        shared.Receive<int, Vector2, byte, byte>(
            "RequestDestroyOnMerge", From.Master, (winnerID, lastSwarmPositon, hitByType, isLastManStandingRespawnKill) =>
                army.RequestDestroyOnMerge(
                    winnerID, Helpers.Vector2ToVector3(lastSwarmPositon), (HitByType)hitByType, isLastManStandingRespawnKill == 1));
        shared.Receive<int, int>("RequestMergeSwarms", From.Master, army.RequestMergeSwarms);
        shared.Receive<int, int, int, int>(
            "RequestHitByAttack", From.Master, (swarmId, attackerId, boidDamage, hitByType) =>
                army.RequestHitByAttack(swarmId, attackerId, Math.Max(0, boidDamage), (HitByType)hitByType));
        shared.Receive<int, int, bool, int, byte>(
            "RequestFightSwarms", From.Master, (swarmID1, swarmID2, isSwarmStunned, damageOverride, fightType) =>
                army.RequestFightSwarms(swarmID1, swarmID2, isSwarmStunned, damageOverride, (FightType)fightType));
    }

    /// <summary>Tells all peers that an attack has hit a swarm. Only the master can do so.</summary>
    public void SendHitByAttack(int swarmId, int attackerSwarmGroupID, int boidDamage, HitByType hitByType)
    {
        if (Multiplayer.Client.Room.IsMaster)
            shared.Call("RequestHitByAttack", To.All, swarmId, attackerSwarmGroupID, boidDamage, (int)hitByType);
    }

    /// <summary>The shared time, but always later than the army's last state.</summary>
    public double NextTimestamp() => lastReceivePackage = Math.Max(Multiplayer.Client.Time, Math.BitIncrement(lastReceivePackage));

    /// <summary>Tells the master that a swarm of this army has struck an enemy from behind.</summary>
    public void SendStrike(int striker, int struck) => shared.Call("ReportStrike", To.Master, striker, struck);

    public void SendOnSwarmMove(Vector3 tapPosition) =>
        shared.Call("RequestOnMoveToPoint", To.All, Helpers.Vector3ToVector2(tapPosition));

    public void SendOnSwarmStop(Vector3 tapPosition) =>
        shared.Call("RequestOnStoppGroupMovement", To.All, Helpers.Vector3ToVector2(tapPosition));

    public void SendAddPotionBuff(int buffId) => shared.Call("AddPotionBuff", To.All, buffId, army.PotionNumber + 1);

    public void SendRespawn(Vector2 pos, byte legions, byte heroID, bool isBot) =>
        shared.Call("RequestRespawn", To.All, pos, legions, heroID, isBot);

    /// <summary>Asks the master for the army's state.</summary>
    /// <param name="question">The number of the request, which the answer repeats.</param>
    public void SendRequestOnGroupInit(int question) => shared.Call("OnRequestInitGroupUpdate", To.Master, question);

    public void SendInitGroupUpdate(byte[] bytes, int question) => shared.Call("OnInitGroupUpdate", To.Others, bytes, question);

    public void SendGroupUpdate(byte[] bytes) => shared.Call("OnGroupUpdate", To.Others, bytes);

    /// <inheritdoc cref="ArmyDeath.SendTakeAway"/>
    public void SendDeactivateSwarm(int swarmID, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        if (Multiplayer.Client.Room.IsMaster)
            shared.Call("RequestDeactivateSwarm", To.All, swarmID, Flag(isSwarmMerge), (byte)hitByType, Flag(isLastManStandingRespawnKill));
    }

    public void SendDestroyOnMerge(int winnerID, Vector3 lastSwarmPosition, HitByType hitByType, bool isLastManStandingRespawnKill) =>
        shared.Call(
            "RequestDestroyOnMerge", To.All,
            winnerID, Helpers.Vector3ToVector2(lastSwarmPosition), (byte)hitByType, Flag(isLastManStandingRespawnKill));

    public void SendPowerUpUsed(int number) => shared.Call("RequestPowerUpUsed", To.All, number);

    public void SendMergeSwarms(int swarmID1, int swarmID2) => shared.Call("RequestMergeSwarms", To.All, swarmID1, swarmID2);

    public void SendFightSwarms(int swarmID1, int swarmID2, bool isSwarmStunned, int damageOverride, FightType fightType) =>
        shared.Call("RequestFightSwarms", To.All, swarmID1, swarmID2, isSwarmStunned, damageOverride, (byte)fightType);

    static byte Flag(bool isSet) => (byte)(isSet ? 1 : 0);
}
