namespace Skirmora;

/// <summary>Where a goal is used. The numbers are saved.</summary>
public enum MissionMode
{
    Generic = 1,
    Tutorial,
}
