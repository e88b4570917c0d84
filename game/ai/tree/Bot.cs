namespace Skirmora;

/// <summary>The army that a behaviour tree controls, and its eyes.</summary>
public sealed record Bot(SwarmGroupController Army, AiVision Vision);
