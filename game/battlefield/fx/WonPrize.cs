using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.FX;

/// <summary>What the player has won flies to the army that won it, with its number.</summary>
public sealed class WonPrize(Image icon, Caption number) : Component
{
    const float FlightTime = 0.8f, RestTime = 0.5f, FadeTime = 0.25f;

    /// <summary>Units above the ground: where it starts, how high it flies, and how high above the soldiers it ends.</summary>
    const float Start = 3, Bow = 7, Top = 5;

    Vector3 from, to;
    SwarmGroupController? army;

    Action End => field ??= () => FXPool.Instance?.FreePooledObject(Object);

    public static SceneObject Build()
    {
        var (icon, number) = (new Image { Size = new(52, 52), Place = new(-24, 0) }, new Caption("", 40) { Align = Spot.Left, Pivot = Spot.Left, Place = new(6, 0), Size = new(160, 46) });
        return new("won prize")
        {
            Components = { new WonPrize(icon, number) },
            Children = { new Canvas("prize") { InWorld = Vector3.Zero, Order = 1, Children = { icon, number } } },
        };
    }

    /// <param name="count">0 for a single thing.</param>
    public static void Show(string picture, int count, Vector3 place)
    {
        if (SwarmGroupController.Instance is { } winner)
            FXPool.Instance?.Play(PoolType.CollectCoinFx, place)?.Get<WonPrize>()?.Fly(picture, count, winner);
    }

    void Fly(string picture, int count, SwarmGroupController winner)
    {
        (icon.Picture, number.Text, army) = (Pictures.Find(picture), count > 0 ? $"+{count}" : "", winner);
        (from, to) = (Object.Position, winner.GetGroupCenter());
        icon.Alpha = number.Alpha = 1;
        Object.StopTweens();
        Object.Tween(this, 0, 1, FlightTime, static (prize, share) => prize.Move(share)).Eased(Ease.InOutQuad);
        Object.Tween(this, 1, 0, FadeTime, static (prize, alpha) => prize.Fade(alpha)).After(FlightTime + RestTime).OnEnd(End);
    }

    void Move(float share)
    {
        // The army walks on meanwhile, or may have died.
        if (army?.IsAlive() == true)
            to = army.GetGroupCenter();
        var height = float.Lerp(Start, Top, share) + Bow * 4 * share * (1 - share);
        Object.Position = Vector3.Lerp(from, to, share) with { Y = height };
    }

    void Fade(float alpha) => icon.Alpha = number.Alpha = alpha;
}
