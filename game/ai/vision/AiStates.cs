namespace Skirmora;

/// <summary>What a bot is up to; developers read it over its swarms.</summary>
public enum AiStates
{
    Flee,
    Energy,
    Recruit,
    Attack,
    PowerUp,
    Search,
    Idle,
    Evasion,
}
