using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.FX;

/// <summary>A prize that flies to the player's army, where the amount appears.</summary>
public sealed class WonPrize(Element prize, Image icon, Caption number) : Component
{
    const float FlightTime = 0.8f, RestTime = 0.9f, FadeTime = 0.25f;

    /// <summary>
    /// In units: the height at the start, how far the path arches above a straight line, and the height at the end, above the soldiers.
    /// </summary>
    const float Start = 3, Bow = 7, Top = 5;

    Vector3 from, to;
    SwarmGroupController? army;

    Action Arrive => field ??= Tell;
    Action End => field ??= () => FXPool.Instance?.FreePooledObject(Object);

    public static SceneObject Build()
    {
        var (icon, number) = (new Image(Signs.Gold) { Size = new(52, 52), Place = new(-24, 0) }, new Caption("", 40) { Align = Spot.Left, Pivot = Spot.Left, Place = new(6, 0), Size = new(160, 46) });
        var prize = BattleSign.Hold(SignRank.News, reach: 260, icon, number);
        return new("won prize")
        {
            Components = { new WonPrize(prize, icon, number) },
            Children = { new Canvas("prize") { InWorld = Vector3.Zero, Order = 1, Children = { prize } } },
        };
    }

    /// <param name="count">The amount won; 0 for a single thing.</param>
    public static void Show(string picture, int count, Vector3 place)
    {
        if (SwarmGroupController.Instance is { } winner)
            FXPool.Instance?.Play(PoolType.CollectCoinFx, place)?.Get<WonPrize>()?.Fly(picture, count, winner);
    }

    void Fly(string picture, int count, SwarmGroupController winner)
    {
        (icon.Picture, number.Text, army) = (Pictures.Find(picture), count > 0 ? Phrase.Of($"+{count}") : "", winner);
        (from, to) = (Object.Position, winner.GetGroupCenter());
        // While the prize is flying, it doesn't have to keep clear of other signs.
        prize.Get<BattleSign>()!.IsEnabled = false;
        (prize.Place, prize.LocalScale, prize.Alpha) = (Vector2.Zero, Vector3.One, 1);
        (icon.Alpha, number.Alpha) = (1, 0);
        Object.StopTweens();
        Object.Tween(this, 0, 1, FlightTime, static (prize, share) => prize.Move(share)).Eased(Ease.InOutQuad).OnEnd(Arrive);
        Object.Tween(this, 1, 0, FadeTime, static (prize, alpha) => prize.Fade(alpha)).After(FlightTime + RestTime).OnEnd(End);
    }

    void Move(float share)
    {
        // The army may have walked on, or died.
        if (army?.IsAlive() == true)
            to = army.GetGroupCenter();
        var height = float.Lerp(Start, Top, share) + Bow * 4 * share * (1 - share);
        Object.Position = Vector3.Lerp(from, to, share) with { Y = height };
    }

    void Tell()
    {
        number.Alpha = 1;
        prize.Get<BattleSign>()!.IsEnabled = true;
    }

    void Fade(float alpha) => icon.Alpha = number.Alpha = alpha;
}
