namespace Skirmora;

/// <summary>
/// The power-ups that one army holds, and those that are active. All peers are told when a power-up is won, used or lost, so they agree on who
/// has which.
/// </summary>
public sealed class PowerUpManager(SwarmGroupController army)
{
    static readonly Action EndStar = static () => Withdraw(BuffEffectType.PowerUpPowerStar);
    static readonly Action EndMagnet = static () => Withdraw(BuffEffectType.PowerUpBoidMagnet);

    readonly HeldPowerUps held = new();

    /// <summary>When the army got its current power-ups, in <see cref="Time.Real"/>.</summary>
    double conquerTime;

    double starEnd, magnetEnd;

    /// <summary>The power-ups of the player's army.</summary>
    public static PowerUpManager? Instance => SwarmGroupController.Instance?.CurrentPowerUpManager;

    /// <summary>Raised with the first and the second power-up that an army now holds, and the army's id.</summary>
    public static Signal<PowerUpType, PowerUpType, int> OnPowerUpAvailable { get; } = new();

    /// <summary>Raised when an army has used a power-up, with the army's place.</summary>
    public static Signal<SwarmGroupController, PowerUpType, Vector3> OnPowerUpUsed { get; } = new();

    /// <summary>The power-up that is used next; none if the army is dead.</summary>
    public PowerUpType PowerUpType1 => army.IsAlive() ? held.First : PowerUpType.None;

    /// <summary>The power-up that is used after the first; none if the army is dead.</summary>
    public PowerUpType PowerUpType2 => army.IsAlive() ? held.Second : PowerUpType.None;

    /// <inheritdoc cref="HeldPowerUps.Number"/>
    public int Number => held.Number;

    /// <inheritdoc cref="PowerUpType1"/>
    public PowerUpType CurrentPowerUpType => PowerUpType1;

    public bool HasPowerUp => PowerUpType1 != PowerUpType.None;

    /// <summary>Whether the army can use power-ups, and potions that give them. The golden goat can't, and some contests forbid them.</summary>
    public bool AreAllowed =>
        !army.IsGoldenGoat && ContestRules.Now.AllowsPowerUps;

    /// <summary>How many more seconds the power star lasts.</summary>
    public float StarTimeLeft => TimeTo(starEnd);

    /// <summary>How many more seconds the magnet attracts free soldiers.</summary>
    public float MagnetTimeLeft => TimeTo(magnetEnd);

    /// <summary>Whether a power star is in effect.</summary>
    public bool IsPowerUpActive => Time.Now < starEnd;

    /// <inheritdoc cref="IsPowerUpActive"/>
    public bool HasPowerFistActive => IsPowerUpActive;

    /// <summary>Seconds since the army got its current power-ups; 0 if it has none.</summary>
    public float GetTimeSincePowerUpConquer() => HasPowerUp ? (float)(Time.Real - conquerTime) : 0;

    static float TimeTo(double end) => Math.Max(0, (float)(end - Time.Now));

    /// <summary>Replaces the army's power-ups with those from a shrine. Called on every peer.</summary>
    /// <param name="second">The power-up that the army's goat carries; none without a goat.</param>
    /// <param name="number">The first power-up's number: new each time, and the same on every peer. The second power-up has the next number.</param>
    public void SetNewPowerUp(PowerUpType first, PowerUpType second, int number)
    {
        conquerTime = Multiplayer.SaidAt;
        held.Win(first, second, number);
        Tell();
    }

    /// <summary>Adds the power-ups from a potion. Called on every peer.</summary>
    /// <inheritdoc cref="SetNewPowerUp"/>
    public void Drink(PowerUpType first, PowerUpType second, int number)
    {
        conquerTime = Multiplayer.SaidAt;
        held.Drink(first, second, number);
        Tell();
    }

    void Tell() => OnPowerUpAvailable.Raise(PowerUpType1, PowerUpType2, army.GetGroupID());

    /// <summary>Whether a contest is giving the army free bombs. The army keeps its own power-ups for later.</summary>
    public bool HasFreeBomb => LiveMissionController.Instance?.CurrentLiveMission?.HasBomb(army) == true;

    /// <summary>Whether the army can lay a bomb: the one with this number, or one that a contest gives.</summary>
    public bool HasBomb(int number) => HasOwnBomb(number) || HasFreeBomb;

    bool HasOwnBomb(int number) => held.HasBomb(number) && !AreForbidden;

    /// <summary>Whether a contest forbids power-ups, and the sender of the current message must have known it.</summary>
    static bool AreForbidden => LiveMissionController.Instance is { ForbidsPowerUps: true };

    /// <summary>Uses up a bomb that the army has laid. Called on every peer.</summary>
    public void UseBomb(int number)
    {
        if (HasOwnBomb(number))
            UsePowerUp(number);
        else if (HasFreeBomb)
            Begin(PowerUpType.Bomb);
    }

    /// <summary>Uses the power-up with this number. Called on every peer.</summary>
    public void UsePowerUp(int number)
    {
        var powerUp = held.Take(number);
        if (powerUp == PowerUpType.None)
            return;
        // The power-up has no effect if the army has died or become the golden goat in the meantime, or if a contest forbids power-ups.
        if (army.IsAlive() && !army.IsGoldenGoat && !AreForbidden)
            Begin(powerUp);
        Tell();
        // Sends the army's state again, because the last update didn't include the star.
        if (powerUp == PowerUpType.PowerStar)
            army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>Removes the power-ups that came from a potion, because the master refused the potion.</summary>
    public void TakeBack(int number)
    {
        held.Take(number);
        held.Take(unchecked(number + 1));
        Tell();
    }

    void Begin(PowerUpType powerUp)
    {
        PowerUpKind.Of(powerUp)?.Begin?.Invoke(this);
        OnPowerUpUsed.Raise(army, powerUp, army.GetGroupCenter());
    }

    /// <summary>Makes the army invulnerable for a while.</summary>
    public void Shine()
    {
        var seconds = Balancing.Instance.PowerUpStarDuration - Multiplayer.Client.Room.NewsAge;
        starEnd = Time.Now + seconds;
        foreach (var swarm in army.GetSwarms())
            swarm.SetPowerStar((float)seconds);
        Announce(BuffEffectType.PowerUpPowerStar, (float)seconds, EndStar);
    }

    /// <summary>Makes some soldiers join at once, and attracts free soldiers from farther away for a while.</summary>
    public void Attract()
    {
        var seconds = Balancing.Instance.PowerUpBoidMagnetDuration - Multiplayer.Client.Room.NewsAge;
        magnetEnd = Time.Now + seconds;
        var swarms = army.GetSwarms();
        foreach (var swarm in swarms)
            swarm.AttractBoids(Balancing.Instance.PowerUpBoidMagnetBoidCount / swarms.Count);
        Announce(BuffEffectType.PowerUpBoidMagnet, (float)seconds, EndMagnet);
    }

    /// <summary>Shows the player how long the power-up lasts.</summary>
    void Announce(BuffEffectType effect, float seconds, Action end)
    {
        if (!army.IsMine())
            return;
        army.Cancel(end);
        army.After(seconds, end);
        SwarmGroupController.OnPowerUpAdded.Raise(HelpFor(effect, seconds));
    }

    static TempBuff HelpFor(BuffEffectType effect, float seconds) => new(effect, 0, Multiplayer.Client.Time + seconds, (int)seconds);

    /// <summary>The active power-ups; none if the army is dead.</summary>
    public IEnumerable<TempBuff> GetHelp()
    {
        if (!army.IsAlive())
            yield break;
        if (StarTimeLeft > 0)
            yield return HelpFor(BuffEffectType.PowerUpPowerStar, StarTimeLeft);
        if (MagnetTimeLeft > 0)
            yield return HelpFor(BuffEffectType.PowerUpBoidMagnet, MagnetTimeLeft);
    }

    static void Withdraw(BuffEffectType effect) => SwarmGroupController.OnPowerUpRemoved.Raise(effect);

    /// <summary>Ends and removes all power-ups, because the army has died.</summary>
    public void ResetPowerUp()
    {
        EndHelp();
        if (held.First == PowerUpType.None)
            return;
        held.Lose();
        Tell();
    }

    /// <inheritdoc cref="HeldPowerUps.ForgetLost"/>
    public void ForgetLost() => held.ForgetLost();

    /// <summary>Ends all active power-ups. The army keeps those that it hasn't used yet.</summary>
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

    /// <summary>Adds the power-ups to the army's state, so that peers that join later know them.</summary>
    public void WriteTo(ref GroupPackage package) =>
        (package.PowerUp1, package.PowerUp2, package.PowerUpNumber, package.StarTime, package.MagnetTime) =
            ((byte)PowerUpType1, (byte)PowerUpType2, Number, Seconds(StarTimeLeft), Seconds(MagnetTimeLeft));

    static byte Seconds(float time) => (byte)Math.Clamp(MathF.Ceiling(time), 0, byte.MaxValue);

    /// <summary>Reads the state that the master sent. Called before the army's swarms are updated.</summary>
    public void ReadFrom(GroupPackage package)
    {
        var (tuning, said) = (Balancing.Instance, Time.Now - Multiplayer.Client.Room.NewsAge);
        starEnd = said + Math.Min(package.StarTime, tuning.PowerUpStarDuration);
        magnetEnd = said + Math.Min(package.MagnetTime, tuning.PowerUpBoidMagnetDuration);
        held.Learn(Known(package.PowerUp1), Known(package.PowerUp2), package.PowerUpNumber);
        Tell();
    }

    static PowerUpType Known(byte powerUp) => PowerUpKind.Of((PowerUpType)powerUp)?.Type ?? PowerUpType.None;
}
