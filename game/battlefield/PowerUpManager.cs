namespace Skirmora;

/// <summary>
/// The power-ups that one army holds, and those that help it now. Every peer hears of each that is won, used or lost, so all know who may use
/// one.
/// </summary>
public sealed class PowerUpManager(SwarmGroupController army)
{
    static readonly Action EndStar = static () => Withdraw(BuffEffectType.PowerUpPowerStar);
    static readonly Action EndMagnet = static () => Withdraw(BuffEffectType.PowerUpBoidMagnet);

    /// <summary>What the army holds, in the order in which it uses it. Only an army with a goat can carry two.</summary>
    readonly List<Won> held = [];

    /// <summary>
    /// What the army held until it fell or won something else, or drank for nothing. It can still use it once: who runs it may have done so before
    /// it heard of that.
    /// </summary>
    readonly List<Won> lost = [];

    /// <summary>The number of what was used last since this peer has asked: the master may answer as if the army still had it.</summary>
    int used;

    /// <summary>By <see cref="Time.Real"/>.</summary>
    double conquerTime;

    double starEnd, magnetEnd;

    /// <summary>Those of the player's army.</summary>
    public static PowerUpManager? Instance => SwarmGroupController.Instance?.CurrentPowerUpManager;

    /// <summary>Raised with the first and the second power-up that an army now holds, and the army's id.</summary>
    public static Signal<PowerUpType, PowerUpType, int> OnPowerUpAvailable { get; } = new();

    /// <summary>An army has used a power-up; the last value is where the army is.</summary>
    public static Signal<SwarmGroupController, PowerUpType, Vector3> OnPowerUpUsed { get; } = new();

    /// <summary>The power-up that is used next.</summary>
    public PowerUpType PowerUpType1 => held is [var first, ..] ? first.Type : PowerUpType.None;

    /// <summary>The one that follows it.</summary>
    public PowerUpType PowerUpType2 => held is [_, var second] ? second.Type : PowerUpType.None;

    /// <summary>By which all peers know the power-up that is used next; 0 for none.</summary>
    public int Number => held is [var first, ..] ? first.Number : 0;

    /// <inheritdoc cref="PowerUpType1"/>
    public PowerUpType CurrentPowerUpType => PowerUpType1;

    public bool HasPowerUp => held.Count > 0;

    /// <summary>Some contests do without power-ups and potions, and so does the golden goat.</summary>
    public bool AreAllowed =>
        !army.IsGoldenGoat && ContestRules.Now.AllowsPowerUps;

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

    /// <summary>A shrine gives the army this in place of what it holds. Called on every peer.</summary>
    /// <param name="second">What its goat carries; none without a goat.</param>
    /// <param name="number">By which all know it; the second one has the next number.</param>
    public void SetNewPowerUp(PowerUpType first, PowerUpType second, int number = 1)
    {
        conquerTime = Multiplayer.SaidAt;
        Lose();
        Add(held, first, second, number);
        Tell();
    }

    /// <summary>A potion gives the army this. Nobody drinks with something in hand: who runs the army didn't know yet of what it has won.</summary>
    public void Drink(PowerUpType first, PowerUpType second, int number)
    {
        if (!HasPowerUp || army.IsOwner())
            SetNewPowerUp(first, second, number);
        else
            Add(lost, first, second, number);
    }

    static void Add(List<Won> to, PowerUpType first, PowerUpType second, int number)
    {
        if (first != PowerUpType.None)
            to.Add(new(first, number));
        if (second != PowerUpType.None)
            to.Add(new(second, number + 1));
    }

    void Lose()
    {
        lost.Clear();
        lost.AddRange(held);
        held.Clear();
    }

    void Tell() => OnPowerUpAvailable.Raise(PowerUpType1, PowerUpType2, army.GetGroupID());

    /// <summary>In one contest everybody has a new one every few seconds, and keeps what he holds.</summary>
    public bool HasFreeBomb => LiveMissionController.Instance?.CurrentLiveMission?.HasBomb(army) == true;

    /// <summary>Whether the army can use what has this number, and that is a bomb.</summary>
    public bool HasBomb(int number) => held.Contains(new(PowerUpType.Bomb, number)) || lost.Contains(new(PowerUpType.Bomb, number));

    /// <summary>The army uses what it has won, each once. Called on every peer; a bomb lies on the ground already.</summary>
    public void UsePowerUp(int number)
    {
        if (Take(number) is not { } powerUp)
            return;
        // Nothing helps the golden goat, but it may have become that a moment ago.
        if (!army.IsGoldenGoat)
            Begin(powerUp);
        Tell();
        // What the master told before knows of no star.
        if (powerUp == PowerUpType.PowerStar)
            army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>The army has used that for nothing.</summary>
    public void Spend(int number)
    {
        if (Take(number) != null)
            Tell();
    }

    PowerUpType? Take(int number)
    {
        used = number;
        return TakeOut(held, number) ?? TakeOut(lost, number);
    }

    /// <summary>What comes before it must have been used, too.</summary>
    static PowerUpType? TakeOut(List<Won> won, int number)
    {
        for (var i = 0; i < won.Count; i++)
            if (won[i] is var wanted && wanted.Number == number)
            {
                won.RemoveRange(0, i + 1);
                return wanted.Type;
            }
        return null;
    }

    /// <summary>The army lays a bomb that the contest gives.</summary>
    public void UseFreeBomb()
    {
        if (HasFreeBomb)
            Begin(PowerUpType.Bomb);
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
            swarm.AttractBoids(Balancing.Instance.PowerUpBoidMagnetBoidCount / swarms.Count);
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
        EndHelp();
        if (!HasPowerUp)
            return;
        Lose();
        Tell();
    }

    /// <summary>The army comes back, so who runs it knows that it has fallen.</summary>
    public void ForgetLost() => lost.Clear();

    /// <summary>The army has never got that from its potion.</summary>
    public void Withdraw(int number)
    {
        if ((TakeOut(held, number + 1) ?? TakeOut(held, number)) != null)
            Tell();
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
        (package.PowerUp1, package.PowerUp2, package.PowerUpNumber, package.StarTime, package.MagnetTime) =
            ((byte)PowerUpType1, (byte)PowerUpType2, Number, Seconds(StarTimeLeft), Seconds(MagnetTimeLeft));

    static byte Seconds(float time) => (byte)Math.Clamp(MathF.Ceiling(time), 0, byte.MaxValue);

    /// <summary>The master hears this question after all that was used before, and says whether that counted.</summary>
    public void AwaitAnswer() => used = 0;

    /// <summary>Learns how things are. Called before the army's swarms are told.</summary>
    public void ReadFrom(GroupPackage package)
    {
        var tuning = Balancing.Instance;
        starEnd = Time.Now + Math.Min(package.StarTime, tuning.PowerUpStarDuration);
        magnetEnd = Time.Now + Math.Min(package.MagnetTime, tuning.PowerUpBoidMagnetDuration);
        held.Clear();
        Add(held, Known(package.PowerUp1), Known(package.PowerUp2), package.PowerUpNumber);
        // This peer has heard of that use, and the master not yet.
        TakeOut(held, used);
        Tell();
    }

    static PowerUpType Known(byte powerUp) => powerUp <= (byte)PowerUpType.PowerStar ? (PowerUpType)powerUp : PowerUpType.None;

    readonly record struct Won(PowerUpType Type, int Number);
}
