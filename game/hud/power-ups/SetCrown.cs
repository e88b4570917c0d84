namespace Skirmora.UI;

/// <summary>A crown over each swarm of the army that leads the match.</summary>
public sealed class SetCrown : Component
{
    /// <summary>Sits on the badge of the swarm.</summary>
    readonly Image crownImage = new("crown/leader") { Place = new(-70, 42), Size = new(72, 62), IsActiveSelf = false };

    SwarmController swarm = null!;

    public bool IsShown => crownImage.IsActiveSelf;

    protected override void Created()
    {
        swarm = Object.GetInParents<SwarmController>()!;
        Object.Children.Add(crownImage);
    }

    protected override void Activated()
    {
        Hear(LeaderboardController.OnLeaderboardChanged, HandleOnLeaderboardChanged);
        crownImage.IsActiveSelf = IsLeading;
    }

    bool IsLeading =>
        !TutorialController.IsInTutorial && swarm.ParentGroup is { } army && LeaderboardController.Instance?.GetLeadingArmy() == army;

    void HandleOnLeaderboardChanged(IReadOnlyDictionary<RoomPlayer, PlayerScore> scores)
    {
        if (crownImage.IsActiveSelf == IsLeading)
            return;
        crownImage.IsActiveSelf = IsLeading;
        crownImage.LocalScale = Vector3.Zero;
        crownImage.ScaleTo(1, 0.5f).Eased(Ease.OutBack);
    }
}
