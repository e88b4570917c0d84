namespace Skirmora.Engine;

/// <summary>Everything that happens in a physics step and in a frame, in this order.</summary>
static class Loop
{
    /// <summary>The most time that one frame may cover. After a longer stall the game falls behind, instead of stalling again to catch up.</summary>
    const float LongestFrame = 0.35f;

    static readonly Roster<IStep> Steps = new(Phases.Step, item => item.Step());
    static readonly Roster<IFrame> Frames = new(Phases.Frame, item => item.Frame());
    static readonly Roster<ILateFrame> LateFrames = new(Phases.LateFrame, item => item.LateFrame());
    static readonly Roster<IFrameEnd> FrameEnds = new(Phases.FrameEnd, item => item.FrameEnd());

    public static void Enrol(Component component)
    {
        Steps.Enrol(component);
        Frames.Enrol(component);
        LateFrames.Enrol(component);
        FrameEnds.Enrol(component);
    }

    public static void Frame(float seconds)
    {
        // Must come before this frame starts any sounds, or a short one would be over before the window knows about it.
        Sounds.Advance(seconds);
        Web.Deliver();
        Time.FrameCount++;
        Time.RealDelta = seconds;
        Time.UsualFrame += (seconds - Time.UsualFrame) * 0.1f;
        Time.Real += seconds;
        Time.Delta = Math.Min(seconds, LongestFrame) * Time.Scale;

        var now = Time.Now + Time.Delta;
        while (Time.LastStep + Time.Step <= now + 1e-9)
            Step();
        Time.Now = now;

        Glider.BeginFrame();
        Input.Frame();
        Frames.Run();
        Tweens.Run();
        DelayedCalls.RunDue();
        Routines.RunFrame();
        Tweens.RunNew();
        LateFrames.Run();
        FrameEnds.Run();
        Time.FrameEndCount++;
        Routines.RunFrameEnd();
        Life.EndDue();
        Scenes.EndFrame();
        Visuals.Look();
        Settings.EndOfFrame();
    }

    static void Step()
    {
        Time.StepCount++;
        Time.LastStep += Time.Step;
        Time.Now = Time.LastStep;
        Glider.BeginStep();
        Steps.Run();
        Contacts.Step();
        Routines.RunStep();
        Glider.EndStep();
    }

    public static void Report(Component component, Exception error) =>
        Faults.Report($"{component.GetType().Name} on '{component.Object.Name}'", error);

    public static void Reset()
    {
        Steps.Clear();
        Frames.Clear();
        LateFrames.Clear();
        FrameEnds.Clear();
    }
}
