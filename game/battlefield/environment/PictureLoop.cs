namespace Skirmora;

/// <summary>Plays an animation in a loop on the sprite of the same object.</summary>
public sealed class PictureLoop(string animation, float framesPerSecond) : Component, IFrame
{
    readonly Picture[] frames = Pictures.Frames(animation);
    float frame;

    void IFrame.Frame()
    {
        frame = (frame + framesPerSecond * Time.Delta) % frames.Length;
        Object.Get<Sprite>()!.Picture = frames[(int)frame];
    }
}
