namespace Skirmora.Bench;

/// <summary>What an army did in a round.</summary>
sealed class ArmyRecord(SwarmGroupController army)
{
    /// <summary>An army that stays within this many units counts as standing still.</summary>
    const float Standing = 3;

    /// <summary>An army this close to a border or an obstacle may be stuck there.</summary>
    const float Touching = 2;

    /// <summary>A fallen army returns at most this many seconds after it is allowed to.</summary>
    const int LongestReturn = 15;

    Vector3 place;
    Vector3 anchor;
    double anchoredSince;
    bool wasAlive, wasCoolingDown;
    int potion;

    public SwarmGroupController Army => army;
    public AiStrength Strength { get; } = army.AiStrength;
    public ActiveSkillType Hero { get; } = army.HeroSkill?.Type ?? ActiveSkillType.None;

    /// <summary>How many times the hero has used his skill.</summary>
    public int HeroUses { get; private set; }
    public uint Score { get; set; }

    /// <summary>How many potions the army has drunk.</summary>
    public int Potions { get; private set; }
    public int Fights { get; set; }
    public int Deaths { get; set; }

    /// <summary>What the army has conquered on the map.</summary>
    public List<ConquerObject.Type> Conquests { get; } = [];

    /// <summary>The power-ups that the army has used.</summary>
    public List<PowerUp.PowerUpType> PowerUps { get; } = [];
    public int Returns { get; private set; }

    /// <summary>For how many seconds the fallen army had been allowed to return when the round ended; 0 if it was alive.</summary>
    public int SecondsAway { get; private set; }

    /// <summary>Whether the army should have returned but didn't. An army that fell just before the end of the round had no time to.</summary>
    public bool IsMissing => Deaths > 0 && Returns == 0 && SecondsAway > LongestReturn;
    public float Walked { get; private set; }
    public int SecondsAlive { get; private set; }
    public long SoldierSeconds { get; private set; }

    /// <summary>The longest time that the army stood at a border or an obstacle, in seconds.</summary>
    public double LongestStop { get; private set; }

    /// <summary>Called once a second.</summary>
    public void Look()
    {
        var isCoolingDown = army.HeroSkill?.SkillState == ActiveSkillState.CoolDown;
        HeroUses += isCoolingDown && !wasCoolingDown ? 1 : 0;
        wasCoolingDown = isCoolingDown;
        Potions += army.ActiveBuffId != potion && army.ActiveBuffId != 0 ? 1 : 0;
        potion = army.ActiveBuffId;
        var now = army.GetGroupCenter();
        var hasReturned = army.IsAlive() && !wasAlive;
        if (hasReturned && Deaths > 0)
            Returns++;
        wasAlive = army.IsAlive();
        SecondsAway = wasAlive || ContestRules.Now.MustWaitAfterDeath ? 0 : SecondsAway + 1;
        if (!wasAlive)
            return;
        if (hasReturned || Vector3.Distance(now, anchor) > Standing)
            (anchor, anchoredSince) = (now, Time.Now);
        else if (army.GetSwarms().Exists(IsAtEdge))
            LongestStop = Math.Max(LongestStop, Time.Now - anchoredSince);
        SecondsAlive++;
        SoldierSeconds += army.GetGroupBoidCount();
        Walked += hasReturned ? 0 : Vector3.Distance(place, now);
        place = now;
    }

    static bool IsAtEdge(SwarmController swarm)
    {
        var (field, at) = (EnvironmentController.Instance!, swarm.GetSwarmPosition());
        var half = field.GetEnvironmentDimension() / 2 - new Vector2(Touching);
        return Math.Abs(at.X) > half.X || Math.Abs(at.Z) > half.Y || field.Obstacles.Any(obstacle =>
            Vector3.Distance(at, obstacle.GetPosition()) < swarm.GetRadius() + obstacle.GetRadius() + Touching);
    }
}
