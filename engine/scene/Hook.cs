namespace Skirmora.Engine;

/// <summary>The hooks that every component has. Those for every step or frame are interfaces instead, such as <see cref="IStep"/>.</summary>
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
