namespace Skirmora.Environments;

/// <summary>A heap of gold on the map. The first army that walks over it gets it. After a while, another heap appears.</summary>
/// <remarks>Every peer creates all heaps independently, because each player's gold only matters to that player.</remarks>
/// <param name="coins">Coins that fly up when it is taken.</param>
public sealed class CollectableGold(Sprite spriteRenderer, Volume sphereCollider, Particles coins) : Component, IContactBegin
{
    public const string Template = "Gold heap";

    /// <summary>The range of seconds until another heap appears.</summary>
    public const int MinRespawnTime = 30, MaxRespawnTime = 60;

    Dice dice = null!;
    int goldValue;

    /// <summary>Raised with the army's id, the amount of gold, the heap's place, and whether a player leads the army.</summary>
    public static Signal<int, int, Vector3, bool> OnPlayerPickedUpGold { get; } = new();

    /// <summary>The heap's index on its map.</summary>
    public int ID { get; set; }

    /// <summary>Whether somebody can take it now.</summary>
    public bool IsThere => sphereCollider.IsEnabled;

    protected override void Created()
    {
        var (place, range) = (Object.Position, Balancing.Instance.InGameLevelGoldValue);
        dice = new((ulong)(long)(place.X * 1000 + place.Z));
        goldValue = (int)MathF.Round(dice.Float(range.X, range.Y));
        spriteRenderer.Picture = Pictures.Find($"gold/{Math.Clamp(goldValue / 2, 0, 2)}");
    }

    protected override void Activated() => BattlefieldInfo.Instance?.GoldHeaps.Add(this);

    protected override void Deactivated() => BattlefieldInfo.Instance?.GoldHeaps.Remove(this);

    /// <summary>The amount of gold, which is smaller if there are no other players.</summary>
    int Worth => Multiplayer.Client.IsOffline ? (int)MathF.Ceiling(goldValue * Balancing.Instance.GoldOfflineCollectFactor) : goldValue;

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<Obstacle>() != null)
            Object.IsActiveSelf = false;
        else if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: var swarm })
            GiveTo(swarm.GetGroupId());
        else if (other.Object.Get<TerrorGoatCollider>() is { } goat)
            GiveTo(goat.GroupId);
    }

    void GiveTo(int groupId)
    {
        // Several swarms may touch it in the same step.
        if (!IsThere || SwarmsController.Instance?.GetSwarmGroupByID(groupId) is not { } army)
            return;
        if (spriteRenderer.IsInView)
            coins.IsEnabled = true;
        Show(false);
        After(dice.Int(MinRespawnTime, MaxRespawnTime), static (CollectableGold heap) => heap.Respawn());
        var gold = Worth;
        if (army.IsMine())
            gold = FoundGold.Take(gold, Object.Position);
        OnPlayerPickedUpGold.Raise(groupId, gold, Object.Position, army.IsPlayerGroup());
    }

    void Respawn()
    {
        coins.IsEnabled = false;
        Show(true);
    }

    void Show(bool isThere) => spriteRenderer.IsEnabled = sphereCollider.IsEnabled = isThere;
}
