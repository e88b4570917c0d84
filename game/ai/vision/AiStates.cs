namespace Skirmora;

/// <summary>What a bot is up to; shown to developers above its swarms.</summary>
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
