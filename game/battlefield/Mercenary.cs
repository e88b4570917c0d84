namespace Skirmora.Pickups;

/// <summary>A group of free soldiers who join the first swarm that touches them. After a while, a new group appears.</summary>
/// <remarks>Every peer creates all groups independently. The master decides how many soldiers a swarm gains.</remarks>
public sealed class Mercenary(Volume sphereCollider) : Component, IFrame, IContactBegin
{
    public const string Template = "Mercenary";

    /// <summary>The radius of a group.</summary>
    const float Reach = 5;

    /// <summary>Where the soldiers of a full group stand.</summary>
    static readonly Vector3[] Places =
        [new(0.2f, 0, -1.1f), new(-1.9f, 0, 0.1f), new(1.8f, 0, 0.8f), new(-0.6f, 0, 1.9f), new(2.3f, 0, -1.6f)];

    /// <summary>A tint that makes free soldiers paler than the soldiers of armies.</summary>
    static readonly Color Haze = Color.Of(0xC8D49A).WithAlpha(0.2f);

    /// <summary>Free soldiers wear no uniform, so they all look different.</summary>
    static readonly Figure[] Looks =
        [Figure.Find("soldier/free"), Figure.Find("soldier/free-fair"), Figure.Find("soldier/free-dark"), Figure.Find("soldier/free-old")];

    /// <summary>The indices of the occupied places, by group size.</summary>
    static readonly int[][] Taken =
        [.. Enumerable.Range(0, Places.Length + 1).Select(size => Helpers.GetIndexOfNRandomMembers(Places.Length, size, seed: 1)!)];

    /// <summary>The last invalid list of probabilities. All groups on a map share one list, and a mistake in it is only logged once.</summary>
    static int[]? misfit;

    /// <summary>The visible soldiers, one per occupied place. They are taken from the pool while the group is in view.</summary>
    readonly SceneObject?[] soldiers = new SceneObject?[Places.Length];
    Dice dice = null!;
    int[] groupMembers = [];
    bool isVisible;
    double othersComeAt;

    /// <summary>Seconds until the next group appears, once this one has joined an army.</summary>
    public float RespawnTimer { get; init; } = 10;

    /// <summary>The probabilities of groups of 1, 2, 3 … soldiers.</summary>
    public int[] Probabilities
    {
        get;
        init
        {
            field = value;
            if (value.Length == Places.Length)
                return;
            if (value != misfit)
                Log.Warning("Probability-List must have the same Length as GroupMembers! - Using equal probability for random Group-Size!");
            misfit = value;
            field = [.. Places.Select(_ => 1)];
        }
    } = [50, 30, 10, 5, 5];

    [Unused] public int GroupSize => groupMembers.Length;

    protected override void Created()
    {
        // The seed depends on the place, so that every player sees the same groups.
        var place = Object.Position;
        dice = new((ulong)(long)(place.X * 1000 + place.Z));
    }

    protected override void Activated() => Reenable();

    protected override void Deactivated() => ChangeVisible(false);

    void Reenable() => Activate(true, 1 + dice.PlaceOf(Probabilities));

    /// <summary>Shows a group of this many soldiers, or hides it until the next group appears.</summary>
    public void Activate(bool activate, int count)
    {
        ChangeVisible(false);
        groupMembers = Taken[activate ? count : 0];
        sphereCollider.IsEnabled = activate;
        othersComeAt = Time.Now + RespawnTimer;
    }

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<Obstacle>() != null)
            Object.IsActiveSelf = false;
        else if (other.Object.Get<CollectSwarmCollider>() is { CurrentSwarmController: { IsGoldenGoat: false } swarm })
            MoveTowardsSwarm(swarm);
    }

    void MoveTowardsSwarm(SwarmController swarm)
    {
        Span<Vector3> origins = stackalloc Vector3[groupMembers.Length];
        for (var i = 0; i < origins.Length; i++)
            origins[i] = Object.Position + Places[groupMembers[i]];
        if (isVisible && swarm.IsOwnPlayerSwarm && SwarmsController.Instance?.ShowBoidPickupFeedback == true)
            swarm.Display.ShowGain(swarm.GetTempBoidCountToAdd(origins.Length));
        Activate(false, 0);
        swarm.CollectBoids(origins);
    }

    void IFrame.Frame()
    {
        if (groupMembers.Length == 0 && Time.Now >= othersComeAt)
            Reenable();
        var isInView = groupMembers.Length > 0 && Camera.Main?.Sees(Object.Position, Reach) == true;
        if (isInView != isVisible)
            ChangeVisible(isInView);
    }

    void ChangeVisible(bool isNowVisible)
    {
        isVisible = isNowVisible;
        foreach (var member in groupMembers)
        {
            soldiers[member]?.IsActiveSelf = false;
            soldiers[member] = isNowVisible ? FXPool.Instance?.Play(FXPool.PoolType.FreeSoldier, Object.Position + Places[member]) : null;
        }
    }

    /// <summary>A free soldier who is passing the time.</summary>
    public static SceneObject BuildSoldier()
    {
        var sprite = new Sprite { Flash = Haze };
        return new("soldier")
        {
            Components = { sprite, new SingleBoidIdleAnimation(Dice.Effects.Pick(Looks), sprite) },
        };
    }
}
