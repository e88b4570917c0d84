namespace Skirmora.UI;

/// <summary>A crown above each swarm of the army that leads the match.</summary>
/// <param name="name">The name label, which moves to make room for the crown.</param>
public sealed class SetCrown(SetSwarmPlayerName name) : Component
{
    /// <summary>The crown, on top of the swarm's badge.</summary>
    readonly Image crownImage = new(Signs.Rank) { Place = new(-70, 42), Size = new(66, 66), IsActiveSelf = false };

    /// <summary>Where the name begins when there is a crown.</summary>
    const float BesideCrown = -28;

    SwarmController swarm = null!;

    [Unused] public bool IsShown => crownImage.IsActiveSelf;

    protected override void Created()
    {
        swarm = Object.GetInParents<SwarmController>()!;
        Object.Children.Add(crownImage);
        HearWhenOn(LeaderboardController.OnLeaderboardChanged, HandleOnLeaderboardChanged);
    }

    protected override void Activated() => Show();

    void Show()
    {
        var isLeading = IsLeading;
        crownImage.IsActiveSelf = isLeading;
        name.Align = name.Pivot = isLeading ? Spot.Left : Spot.Middle;
        name.Place = name.Place with { X = isLeading ? BesideCrown : 0 };
    }

    bool IsLeading =>
        MatchRules.Now.IsWholeRound && swarm.ParentGroup is { } army && LeaderboardController.Instance?.GetLeadingArmy() == army;

    void HandleOnLeaderboardChanged(Dictionary<RoomPlayer, PlayerScore> scores)
    {
        if (crownImage.IsActiveSelf == IsLeading)
            return;
        Show();
        crownImage.LocalScale = Vector3.Zero;
        crownImage.ScaleTo(1, 0.5f).Eased(Ease.OutBack);
    }
}
