namespace Skirmora;

/// <summary>What a bot is doing. Developers see this above its swarms.</summary>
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
