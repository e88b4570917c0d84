namespace Skirmora.Engine.Tests;

/// <summary>Notes each call of its hooks. A test can also give it something to do in a hook.</summary>
sealed class Diary(string name, List<string> lines) : Component, IStep, IFrame, ILateFrame, IFrameEnd
{
    public Dictionary<string, Action> Deeds { get; } = [];

    protected override void Created() => Note("created");
    protected override void Activated() => Note("activated");
    protected override void Started() => Note("started");
    protected override void Deactivated() => Note("deactivated");
    protected override void Destroyed() => Note("destroyed");
    public void Step() => Note("step");
    public void Frame() => Note("frame");
    public void LateFrame() => Note("late");
    public void FrameEnd() => Note("end");

    void Note(string hook)
    {
        lines.Add($"{name} {hook}");
        if (Deeds.TryGetValue(hook, out var deed))
            deed();
    }
}
