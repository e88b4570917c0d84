namespace Skirmora.UI;

/// <summary>Tells the player that the connection is interrupted, and that the other players' actions aren't visible until it is back.</summary>
public sealed class GuiWaiting : Widget, IFrame
{
    readonly Caption text = new("", 40) { Size = new(900, 60), IsActiveSelf = false };

    protected override Element Compose()
    {
        text.Says("Battle.Waiting");
        // The words belong to nothing in the picture, so they can go wherever there is room.
        var sign = BattleSign.Hold(SignRank.Warning, reach: float.PositiveInfinity, text);
        return new("waiting") { Anchor = Spot.Top, Place = new(0, -260), Children = { sign } };
    }

    // A battle doesn't begin while this player hears nothing, which the game notices before it gives up the connection.
    void IFrame.Frame() => text.IsActiveSelf = NetworkController.Line == Line.Interrupted
        || (GameController.Instance is { CurrentMatch: GameController.MatchState.Prepared } && NetworkController.MustWaitForOthers);
}
