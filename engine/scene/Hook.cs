namespace Skirmora.Engine;

/// <summary>The hooks of a component that are called by name, not in every frame.</summary>
enum Hook
{
    Created,
    Activated,
    Started,
    Deactivated,
    Destroyed,
    AppPaused,
    AppResumed,
    AppQuit,
}
