namespace Skirmora.Environments;

/// <summary>Lets a ship sail past an island, to and fro. It turns far out, where nobody sees it.</summary>
public sealed class Voyage : Component, IFrame
{
    /// <summary>From the middle of the island to where the ship turns.</summary>
    const float Reach = 250;

    /// <summary>Units a second.</summary>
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
