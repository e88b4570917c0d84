namespace Skirmora.UI;

/// <summary>Shows the player's progress in the first battle's contest. The other players stay at the start.</summary>
public sealed class UITutorialMissionScoreRace : Widget
{
    const float Length = 620, Dot = 54, Seconds = 0.5f;

    /// <summary>The faces of all players, the local player's first.</summary>
    readonly Image[] playerDots = [.. Enumerable.Range(0, 4).Select(static _ => new Image { Anchor = Spot.Left, Size = new(Dot, Dot) })];

    protected override Element Compose()
    {
        var track = new Element("race") { Size = new(Length, Dot) };
        track.Children.Add(new Image { Stretch = Vector2.UnitX, Size = new(0, 7), Color = Color.Black.WithAlpha(0.5f) });
        foreach (var dot in playerDots.Reverse())
            track.Children.Add(dot);
        return track;
    }

    protected override void Activated()
    {
        for (var i = 0; i < playerDots.Length; i++)
            playerDots[i].Picture = PlayerColors.SoldierOf((PlayerColors.OwnColorId + i) % PlayerColors.Colors.Count).Portrait;
        Hear(MissionController.OnMissionCreated, Begin);
        Hear(MissionController.OnMissionUpdate, mission => Move(mission.Progress));
        Begin();
    }

    void Begin()
    {
        for (var i = 1; i < playerDots.Length; i++)
            playerDots[i].Place = new(i * Dot / 2, 0);
        Move(0);
    }

    void Move(float progress)
    {
        playerDots[0].StopTweens();
        playerDots[0].MoveTo(new Vector2(progress * (Length - Dot), 0), Seconds).Eased(Ease.OutQuad);
    }
}
