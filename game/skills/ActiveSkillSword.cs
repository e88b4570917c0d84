namespace Skirmora.ActiveSkills;

/// <summary>Makes each swarm of an army swing a sword once. It hits all enemies within reach.</summary>
public sealed class ActiveSkillSword(ActiveSkillData card) : ActiveSkill(card)
{
    const float SecondsToDraw = 0.2f;
    const float SecondsOfSwing = 0.5f;

    /// <summary>Raised when a swarm's swing begins (true) or ends (false), with the card's stars.</summary>
    public static Signal<SwarmController, bool, int> OnUseActiveSkillSword { get; } = new();

    /// <summary>Raised when an army gets a sword card, with the army's id and the card.</summary>
    public static Signal<int, ActiveSkillData> OnInitActiveSkillSword { get; } = new();

    /// <summary>Raised when an army loses its sword card, with the army's id.</summary>
    public static Signal<int> OnDeactivateActiveSkillSword { get; } = new();

    Action Draw => field ??= Swing;
    Action Sheathe => field ??= () => TellSwarms(isSwinging: false);

    /// <summary>How many seconds the news of the last use has taken to arrive here.</summary>
    public double NewsAge { get; private set; }

    public static void Receive(ArmySkills skills) => skills.Receive<ActiveSkillSword>("RequestOnActivateSwordAttack", sword => sword.Strike());

    public override void Begin() => OnInitActiveSkillSword.Raise(Army.GetGroupID(), Card);

    public override void End() => OnDeactivateActiveSkillSword.Raise(Army.GetGroupID());

    protected override void Use(Vector3? target) => Call("RequestOnActivateSwordAttack");

    /// <summary>Makes the swarms draw and swing their swords. Called on every peer.</summary>
    void Strike()
    {
        NewsAge = Multiplayer.Client.Room.NewsAge;
        After(SecondsToDraw, Draw);
        StartCoolDown();
        ReduceSkillHealth();
    }

    void Swing()
    {
        TellSwarms(isSwinging: true);
        After(SecondsOfSwing, Sheathe);
    }

    void TellSwarms(bool isSwinging)
    {
        var swarms = Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            OnUseActiveSkillSword.Raise(swarms[i], isSwinging, Card.Stars);
    }
}
