namespace Skirmora;

/// <summary>What a goal belongs to. The numbers are saved.</summary>
public enum MissionMode
{
    Generic = 1,
    Tutorial,
}
