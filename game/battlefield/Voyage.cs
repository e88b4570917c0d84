namespace Skirmora.Environments;

/// <summary>Makes a ship sail back and forth past an island. It turns far out, where nobody sees it.</summary>
public sealed class Voyage : Component, IFrame
{
    /// <summary>The distance between the middle of the island and the point where the ship turns.</summary>
    const float Reach = 250;

    /// <summary>In units per second.</summary>
    const float Speed = 5;

    float start;

    protected override void Created() => start = Object.LocalPosition.X + Reach;

    void IFrame.Frame()
    {
        var way = (float)((start + Speed * Time.Now) % (4 * Reach));
        var isOut = way < 2 * Reach;
        Object.LocalPosition = Object.LocalPosition with { X = isOut ? way - Reach : 3 * Reach - way };
        Object.Get<Sprite>()!.IsMirrored = !isOut;
    }
}
