namespace Skirmora.Environments;

/// <summary>A mine that fills a cart with gold for every player whose army waits long enough. After that it is empty for a while.</summary>
/// <remarks>Every peer creates it independently, because each player's gold only matters to that player.</remarks>
/// <param name="coins">Coins that fly up when the cart is emptied.</param>
public sealed class GoldMine(Sprite chest, Particles coins) : Component, IMarked, IStep, IContactBegin, IContactEnd
{
    const int CoolDownTime = 30, TimeToWait = 10;

    static readonly Picture Full = Pictures.Find("gold-mine/full"), Empty = Pictures.Find("gold-mine/empty");

    readonly List<SwarmController> inside = [];

    /// <summary>The swarms that were there when the cart was emptied. The cool-down only begins once they have all left.</summary>
    readonly List<SwarmController> paid = [];
    float timer;

    public int RewardForCapture { get; init; } = 100;

    public ConquerState ConquerState { get; private set; }

    public int CurrentOwner { get; private set; }

    int IMarked.Worth => RewardForCapture;

    float IMarked.Progress => ConquerState == ConquerState.Conquering ? timer / TimeToWait : 0;

    float IMarked.TimeLeft => CoolDownTime - timer;

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: var swarm } && !inside.Contains(swarm))
            inside.Add(swarm);
    }

    void IContactEnd.ContactEnd(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is { CurrentSwarmController: var swarm } && !inside.Remove(swarm))
            paid.Remove(swarm);
    }

    void IStep.Step()
    {
        timer = paid.Count > 0 ? 0 : timer + Time.Step;
        if (ConquerState == ConquerState.CoolDown)
        {
            if (timer >= CoolDownTime)
                Begin(ConquerState.Open);
        }
        else if (inside.Count == 0)
            Begin(ConquerState.Open);
        else if (ConquerState == ConquerState.Open)
            Begin(ConquerState.Conquering);
        else if (timer >= TimeToWait)
            PayOut();
        CurrentOwner = ConquerState == ConquerState.Conquering ? inside[0].GetGroupId() : 0;
    }

    void Begin(ConquerState state)
    {
        (ConquerState, timer) = (state, 0);
        coins.IsEnabled = state == ConquerState.CoolDown;
        chest.Picture = coins.IsEnabled ? Empty : Full;
    }

    void PayOut()
    {
        if (inside.Exists(static swarm => swarm.IsOwnPlayerSwarm))
            FoundGold.Take(RewardForCapture, Object.Position, isForQuests: false);
        paid.AddRange(inside);
        inside.Clear();
        Begin(ConquerState.CoolDown);
    }
}
