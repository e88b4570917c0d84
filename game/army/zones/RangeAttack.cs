namespace Skirmora.SwarmLogic;

/// <summary>A volley of arrows in flight, from an army to its target area.</summary>
public sealed class RangeAttack(Sprite[] arrows) : Component
{
    const int Arrows = 14;

    /// <summary>The peak height of the flight, relative to its length.</summary>
    const float Rise = 0.35f;

    /// <summary>Each arrow's position in the volley, within a circle of radius 1.</summary>
    readonly Vector3[] places = new Vector3[Arrows];

    Action Land => field ??= DestroyAttack;

    public static SceneObject Build()
    {
        var (volley, arrows) = (new SceneObject("volley"), new Sprite[Arrows]);
        for (var i = 0; i < Arrows; i++)
        {
            arrows[i] = new("arrow/flying") { Order = 2 };
            volley.Children.Add(new SceneObject("arrow") { Components = { arrows[i] } });
        }
        volley.Components.Add(new RangeAttack(arrows));
        return volley;
    }

    /// <summary>Makes the arrows fly from their current position to the target in this many seconds.</summary>
    /// <param name="size">The radius of the area in which the arrows come down.</param>
    public void InitRangeAttack(Vector3 target, float time, float size)
    {
        for (var i = 0; i < Arrows; i++)
            places[i] = Helpers.Vector2ToVector3(Dice.Effects.InCircle(1));
        var start = Object.Position;
        Object.Tween((Volley: this, start, target, size), 0, 1, time,
            static (flight, share) => flight.Volley.Fly(flight.start, flight.target, share, flight.size)).Eased(Ease.InOutSine).OnEnd(Land);
    }

    void Fly(Vector3 from, Vector3 to, float share, float size)
    {
        var (way, top) = (to - from, Rise * Vector3.Distance(from, to));
        Object.Position = from + way * share + Vector3.UnitY * (4 * top * share * (1 - share));
        var heading = Camera.ToView(way + Vector3.UnitY * (4 * top * (1 - 2 * share)));
        var roll = -float.RadiansToDegrees(MathF.Atan2(heading.Y, heading.X));
        for (var i = 0; i < Arrows; i++)
        {
            arrows[i].Roll = roll;
            arrows[i].Object.LocalPosition = places[i] * (size * (0.3f + 0.7f * share));
        }
    }

    public void DestroyAttack() => FXPool.Instance?.FreePooledObject(Object);
}
