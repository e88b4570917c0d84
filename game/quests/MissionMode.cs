namespace Skirmora;

/// <summary>Whose goal it is. The numbers are saved.</summary>
public enum MissionMode
{
    Generic = 1,
    Tutorial,
}
