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

/// <summary>For components that follow what the others did in this frame, such as the camera.</summary>
public interface ILateFrame
{
    void LateFrame();
}

/// <summary>For components that act when everything else of the frame is done.</summary>
public interface IFrameEnd
{
    void FrameEnd();
}
