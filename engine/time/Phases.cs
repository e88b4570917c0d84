namespace Skirmora.Engine;

/// <summary>The recurring hooks that a component is registered for.</summary>
[Flags]
enum Phases : byte
{
    None = 0,
    Step = 1,
    Frame = 2,
    LateFrame = 4,
    FrameEnd = 8,
}
