namespace Skirmora;

/// <summary>Whom a behaviour tree steers, and what it sees.</summary>
public sealed record Bot(SwarmGroupController Army, AiVision Vision);
