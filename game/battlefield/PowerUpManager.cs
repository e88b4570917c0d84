namespace Skirmora;

/// <summary>
/// The power-ups that one army holds, and those that help it now. Every peer hears of each that is won, used or lost, so all know who may use
/// one.
/// </summary>
public sealed class PowerUpManager(SwarmGroupController army)
{
    static readonly Action EndStar = static () => Withdraw(BuffEffectType.PowerUpPowerStar);
    static readonly Action EndMagnet = static () => Withdraw(BuffEffectType.PowerUpBoidMagnet);

    /// <summary>This peer can't know whether the army has used its first power-up or the one before, which was of the same kind.</summary>
    bool mayBeAtSecond;

    /// <summary>What the last one has taken the place of. It may still be used for a moment: its army may not have heard of that.</summary>
    PowerUpType replaced;

    /// <summary>By <see cref="Time.Real"/>.</summary>
    double conquerTime, changedAt;

    double starEnd, magnetEnd;

    /// <summary>Those of the player's army.</summary>
    public static PowerUpManager? Instance => SwarmGroupController.Instance?.CurrentPowerUpManager;

    /// <summary>Raised with the first and the second power-up that an army now holds, and the army's id.</summary>
    public static Signal<PowerUpType, PowerUpType, int> OnPowerUpAvailable { get; } = new();

    /// <summary>An army has used a power-up; the last value is where the army is.</summary>
    public static Signal<SwarmGroupController, PowerUpType, Vector3> OnPowerUpUsed { get; } = new();

    /// <summary>The power-up that is used next.</summary>
    public PowerUpType PowerUpType1 { get; private set; }

    /// <summary>The one that follows it. Only an army with a goat can carry two.</summary>
    public PowerUpType PowerUpType2 { get; private set; }

    /// <inheritdoc cref="PowerUpType1"/>
    public PowerUpType CurrentPowerUpType => PowerUpType1;

    public bool HasPowerUp => PowerUpType1 != PowerUpType.None;

    /// <summary>Some contests do without power-ups and potions, and so does the golden goat.</summary>
    public bool AreAllowed =>
        !army.IsGoldenGoat && LiveMissionController.Instance?.CurrentLiveMission is not (LiveMissionMineMarathon or LiveMissionArrowFestival);

    /// <summary>The army didn't know yet of what it holds when it said what is happening now: it got that just then, or was cut off.</summary>
    public bool HasJustGot => HasPowerUp && (IsNew || Multiplayer.Client.Room.NewsAge > Multiplayer.Tolerance);

    /// <summary>Who says now what the army holds may not have heard of the last change.</summary>
    public bool HasJustChanged => Multiplayer.SaidAt < changedAt + Multiplayer.Tolerance;

    bool IsNew => Multiplayer.SaidAt < conquerTime + Multiplayer.Tolerance;

    /// <summary>Seconds for which the army still shines.</summary>
    public float StarTimeLeft => TimeTo(starEnd);

    /// <summary>Seconds for which free soldiers still come from afar.</summary>
    public float MagnetTimeLeft => TimeTo(magnetEnd);

    /// <summary>A power star works.</summary>
    public bool IsPowerUpActive => Time.Now < starEnd;

    /// <inheritdoc cref="IsPowerUpActive"/>
    public bool HasPowerFistActive => IsPowerUpActive;

    /// <summary>Seconds since the army got what it holds; 0 if it holds nothing.</summary>
    public float GetTimeSincePowerUpConquer() => HasPowerUp ? (float)(Time.Real - conquerTime) : 0;

    static float TimeTo(double end) => Math.Max(0, (float)(end - Time.Now));

    /// <summary>The army has won this, or a potion has given it. Called on every peer.</summary>
    /// <param name="second">What its goat carries; none without a goat.</param>
    public void SetNewPowerUp(PowerUpType first, PowerUpType second)
    {
        // Only the master tells of a win, and who runs the army of a use: if both are the same player, each comes in its turn.
        var mayBeOnItsWay = army.Owner != Multiplayer.Client.Room.Master;
        (replaced, conquerTime) = (mayBeOnItsWay ? PowerUpType1 : PowerUpType.None, Multiplayer.SaidAt);
        Change(first, second);
    }

    void Change(PowerUpType first, PowerUpType second)
    {
        changedAt = Multiplayer.SaidAt;
        Hold(first, second);
    }

    void Hold(PowerUpType first, PowerUpType second)
    {
        (PowerUpType1, PowerUpType2, mayBeAtSecond) = (first, second, false);
        OnPowerUpAvailable.Raise(first, second, army.GetGroupID());
    }

    /// <summary>In one contest everybody has a new one every few seconds, and keeps what he holds.</summary>
    public bool HasFreeBomb => LiveMissionController.Instance?.CurrentLiveMission is LiveMissionMineMarathon contest && contest.HasBomb(army);

    /// <summary>Whether the army holds it, as far as this peer can know. If not, its owner may have heard of something that this peer hasn't.</summary>
    public bool Believe(PowerUpType powerUp)
    {
        var isHeld = powerUp != PowerUpType.None && (powerUp == PowerUpType1 || IsAtSecond(powerUp) || WasJustReplaced(powerUp));
        if (!isHeld)
            changedAt = Multiplayer.SaidAt;
        return isHeld;
    }

    bool IsAtSecond(PowerUpType powerUp) => mayBeAtSecond && powerUp == PowerUpType2 && powerUp != PowerUpType1;

    bool WasJustReplaced(PowerUpType powerUp) => powerUp == replaced && IsNew;

    /// <summary>The army uses what it holds. Called on every peer; a bomb lies on the ground already.</summary>
    public void UsePowerUp(PowerUpType powerUp)
    {
        if (!Believe(powerUp))
            return;
        // Who runs the army had used the last one before the new one, of the same kind, came there; else it says so.
        var wasReplaced = !army.IsOwner() && WasJustReplaced(powerUp);
        var isHeld = powerUp == PowerUpType1 && !wasReplaced;
        var isTakenForReplaced = isHeld && army.IsOwner() && WasJustReplaced(powerUp);
        var isLast = IsAtSecond(powerUp);
        replaced = PowerUpType.None;
        // Nothing helps the golden goat, but it may have become that a moment ago.
        if (!army.IsGoldenGoat)
            Begin(powerUp);
        if (isLast)
            Change(PowerUpType.None, PowerUpType.None);
        else if (isHeld)
            Change(PowerUpType2, PowerUpType.None);
        else
            mayBeAtSecond |= wasReplaced && powerUp == PowerUpType1;
        if (isTakenForReplaced)
            army.Network.SendUsedNewPowerUp();
        // What the master told before knows of no star.
        if (powerUp == PowerUpType.PowerStar)
            army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>The army lays a bomb that the contest gives.</summary>
    public void UseFreeBomb()
    {
        if (HasFreeBomb)
            Begin(PowerUpType.Bomb);
    }

    /// <summary>What the army has just used was the new one, though this peer took it for the one before.</summary>
    public void ForgetNew()
    {
        if (mayBeAtSecond)
            Change(PowerUpType2, PowerUpType.None);
    }

    void Begin(PowerUpType powerUp)
    {
        if (powerUp == PowerUpType.PowerStar)
            Shine(Balancing.Instance.PowerUpStarDuration - Multiplayer.Client.Room.NewsAge);
        else if (powerUp == PowerUpType.BoidMagnet)
            Attract(Balancing.Instance.PowerUpBoidMagnetDuration - Multiplayer.Client.Room.NewsAge);
        OnPowerUpUsed.Raise(army, powerUp, army.GetGroupCenter());
    }

    void Shine(double seconds)
    {
        starEnd = Time.Now + seconds;
        foreach (var swarm in army.GetSwarms())
            swarm.SetPowerStar((float)seconds);
        Announce(BuffEffectType.PowerUpPowerStar, (float)seconds, EndStar);
    }

    /// <summary>Some soldiers come at once, and for a while all others from far around.</summary>
    void Attract(double seconds)
    {
        magnetEnd = Time.Now + seconds;
        var swarms = army.GetSwarms();
        foreach (var swarm in swarms)
            swarm.AddBoidsFromMercenary(Balancing.Instance.PowerUpBoidMagnetBoidCount / swarms.Count, [Vector3.Zero], magnet: true);
        Announce(BuffEffectType.PowerUpBoidMagnet, (float)seconds, EndMagnet);
    }

    /// <summary>Tells the player how long it helps.</summary>
    void Announce(BuffEffectType effect, float seconds, Action end)
    {
        if (!army.IsMine())
            return;
        army.Cancel(end);
        army.After(seconds, end);
        SwarmGroupController.OnPowerUpAdded.Raise(HelpFor(effect, seconds));
    }

    static TempBuff HelpFor(BuffEffectType effect, float seconds) => new(effect, 0, Multiplayer.Client.Time + seconds, (int)seconds);

    /// <summary>What helps the army now.</summary>
    public IEnumerable<TempBuff> GetHelp()
    {
        if (StarTimeLeft > 0)
            yield return HelpFor(BuffEffectType.PowerUpPowerStar, StarTimeLeft);
        if (MagnetTimeLeft > 0)
            yield return HelpFor(BuffEffectType.PowerUpBoidMagnet, MagnetTimeLeft);
    }

    static void Withdraw(BuffEffectType effect) => SwarmGroupController.OnPowerUpRemoved.Raise(effect);

    /// <summary>The army is dead, and with it all that it had.</summary>
    public void ResetPowerUp()
    {
        replaced = PowerUpType.None;
        EndHelp();
        if (HasPowerUp)
            Change(PowerUpType.None, PowerUpType.None);
    }

    /// <summary>What works ends now. The army keeps what it holds.</summary>
    public void EndHelp()
    {
        starEnd = magnetEnd = 0;
        foreach (var end in (ReadOnlySpan<Action>)[EndStar, EndMagnet])
            if (army.IsPending(end))
            {
                army.Cancel(end);
                end();
            }
    }

    /// <summary>What a peer has to know that comes later.</summary>
    public void WriteTo(ref GroupPackage package) =>
        (package.PowerUp1, package.PowerUp2, package.StarTime, package.MagnetTime) =
            ((byte)PowerUpType1, (byte)PowerUpType2, Seconds(StarTimeLeft), Seconds(MagnetTimeLeft));

    static byte Seconds(float time) => (byte)Math.Clamp(MathF.Ceiling(time), 0, byte.MaxValue);

    /// <summary>Learns how things are. Called before the army's swarms are told.</summary>
    public void ReadFrom(GroupPackage package)
    {
        var tuning = Balancing.Instance;
        starEnd = Time.Now + Math.Min(package.StarTime, tuning.PowerUpStarDuration);
        magnetEnd = Time.Now + Math.Min(package.MagnetTime, tuning.PowerUpBoidMagnetDuration);
        var (first, second) = (Known(package.PowerUp1), Known(package.PowerUp2));
        if (first != PowerUpType1 || second != PowerUpType2)
            Hold(first, second);
    }

    static PowerUpType Known(byte powerUp) => powerUp <= (byte)PowerUpType.PowerStar ? (PowerUpType)powerUp : PowerUpType.None;
}
