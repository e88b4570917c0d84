namespace Skirmora.ConquerObjects;

/// <summary>A chest full of gold.</summary>
/// <param name="coins">Coins that fly up for everybody to see when it is opened.</param>
public sealed class Treasure(SceneObject goTreasure, Volume collider, IndicatorPositionReporter indicatorPositionReporter, Particles coins)
    : HiddenTreasure(goTreasure, "treasure", "treasure-taken", collider, farewell: 2, indicatorPositionReporter)
{
    /// <summary>Raised when a treasure appears (true) or disappears (false), with its place.</summary>
    public static Signal<bool, Vector3> OnTreasureEnabled { get; } = new();

    /// <summary>The gold in it.</summary>
    public int GoldAmount { get; init; } = 25;

    public override Type ObjectType => Type.Treasure;

    /// <summary>The gold that the winner gets. It is less than the full amount if there are no other players.</summary>
    public override int Worth => Multiplayer.Client.IsOffline
        ? Math.Clamp((int)MathF.Round(GoldAmount * Balancing.Instance.GoldOfflineCollectFactor), 1, GoldAmount)
        : GoldAmount;

    protected override void OnAppearance(bool isThere)
    {
        base.OnAppearance(isThere);
        coins.IsEnabled = !isThere;
        OnTreasureEnabled.Raise(isThere, Object.Position);
    }

    protected override void UseObjectEffect()
    {
        if (IsOwnersPeer)
            FoundGold.Take(Worth, Object.Position);
    }
}
