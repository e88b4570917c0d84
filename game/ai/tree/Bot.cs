namespace Skirmora;

/// <summary>The army that a behaviour tree controls, and what that army can see.</summary>
public sealed record Bot(SwarmGroupController Army, AiVision Vision);
