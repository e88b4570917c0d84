namespace Skirmora.Engine;

/// <summary>For components that act in every physics step.</summary>
public interface IStep
{
    void Step();
}

/// <summary>For components that act in every frame.</summary>
public interface IFrame
{
    void Frame();
}

/// <summary>For components that act after the others have moved in this frame, such as the camera.</summary>
public interface ILateFrame
{
    void LateFrame();
}

/// <summary>For components that act after all <see cref="ILateFrame"/> hooks of the frame.</summary>
public interface IFrameEnd
{
    void FrameEnd();
}
