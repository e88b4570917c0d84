namespace Skirmora.FX;

/// <summary>A ring that flies from the loser of a fight to the winner, and takes on the winner's colour.</summary>
public sealed class FightTransferFx(Ring ring) : Component
{
    /// <summary>The ring has reached the winner before it has the winner's colour.</summary>
    const float FlightTime = 0.9f, ColorTweenTime = 1.5f;

    /// <summary>Paler than the rings of armies, so that nobody takes it for one.</summary>
    const float Alpha = 0.45f;

    public void Init(SwarmController winningSwarm, SwarmController losingSwarm)
    {
        var (start, startRadius, startColor) = (losingSwarm.Display.MarkerPosition, losingSwarm.GetRadius(), losingSwarm.ParentGroup!.GroupColor);
        var (target, targetRadius, targetColor) = (winningSwarm.Display.MarkerPosition, winningSwarm.GetRadius(), winningSwarm.ParentGroup!.GroupColor);
        Object.StopTweens();
        Object.Tween(0, ColorTweenTime, ColorTweenTime, Fly).Eased(Ease.Linear).OnEnd(() => FXPool.Instance?.FreePooledObject(Object));

        void Fly(float seconds)
        {
            if (winningSwarm.IsAlive())
                (target, targetRadius) = (winningSwarm.Display.MarkerPosition, winningSwarm.GetRadius());
            var way = Ease.InOutQuad(Math.Min(1, seconds / FlightTime));
            Object.Position = Vector3.Lerp(start, target, way);
            ring.Radius = float.Lerp(startRadius, targetRadius, way);
            ring.Color = Color.Lerp(startColor, targetColor, seconds / ColorTweenTime).WithAlpha(Alpha);
        }
    }
}
