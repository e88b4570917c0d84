namespace Skirmora.FX;

/// <summary>A ring that flies from the loser of a fight to the winner, and takes on the winner's colour.</summary>
public sealed class FightTransferFx(Ring ring) : Component
{
    /// <summary>The ring reaches the winner before it has fully taken on the colour.</summary>
    const float FlightTime = 0.9f, ColorTweenTime = 1.5f;

    /// <summary>Paler than the rings of armies, so that nobody confuses them.</summary>
    const float Alpha = 0.45f;

    readonly record struct Circle(Vector3 Place, float Radius, Color Color)
    {
        public static Circle Of(SwarmController swarm) => new(swarm.Display.MarkerPosition, swarm.GetRadius(), swarm.ParentGroup!.GroupColor);
    }

    SwarmController winner = null!;
    Circle start, target;

    Action End => field ??= () => FXPool.Instance?.FreePooledObject(Object);

    public void Init(SwarmController winningSwarm, SwarmController losingSwarm)
    {
        (winner, start, target) = (winningSwarm, Circle.Of(losingSwarm), Circle.Of(winningSwarm));
        Object.StopTweens();
        Object.Tween(this, 0, ColorTweenTime, ColorTweenTime, static (fx, seconds) => fx.Fly(seconds)).Eased(Ease.Linear).OnEnd(End);
    }

    void Fly(float seconds)
    {
        if (winner.IsAlive())
            target = target with { Place = winner.Display.MarkerPosition, Radius = winner.GetRadius() };
        var way = Ease.InOutQuad(Math.Min(1, seconds / FlightTime));
        Object.Position = Vector3.Lerp(start.Place, target.Place, way);
        ring.Radius = float.Lerp(start.Radius, target.Radius, way);
        ring.Color = Color.Lerp(start.Color, target.Color, seconds / ColorTweenTime).WithAlpha(Alpha);
    }
}
