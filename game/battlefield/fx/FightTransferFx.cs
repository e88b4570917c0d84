using Skirmora.SwarmLogic;

namespace Skirmora.FX;

/// <summary>A ring that flies from the loser of a fight to the winner, and takes on the winner's colour.</summary>
public sealed class FightTransferFx(Ring ring) : Component
{
    const float FlightTime = 0.9f;

    /// <summary>Paler than the rings of armies, so that nobody takes it for one.</summary>
    const float Alpha = 0.45f;

    public void Init(SwarmController winningSwarm, SwarmController losingSwarm)
    {
        var (start, startRadius, startColor) = (losingSwarm.MarkerPosition, losingSwarm.GetRadius(), losingSwarm.ParentGroup!.GroupColor);
        var (target, targetRadius, targetColor) = (winningSwarm.MarkerPosition, winningSwarm.GetRadius(), winningSwarm.ParentGroup!.GroupColor);
        Object.StopTweens();
        Object.Tween(0, 1, FlightTime, Fly).Eased(Ease.InOutQuad).OnEnd(() => FXPool.Instance?.FreePooledObject(Object));

        void Fly(float share)
        {
            if (winningSwarm.IsAlive())
                (target, targetRadius) = (winningSwarm.MarkerPosition, winningSwarm.GetRadius());
            Object.Position = Vector3.Lerp(start, target, share);
            ring.Radius = float.Lerp(startRadius, targetRadius, share);
            ring.Color = Color.Lerp(startColor, targetColor, share).WithAlpha(Alpha);
        }
    }
}
