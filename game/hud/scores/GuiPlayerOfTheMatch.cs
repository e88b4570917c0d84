namespace Skirmora.UI;

/// <summary>Presents the winner of the last round for a moment. So far, only the gallery shows this.</summary>
public sealed class GuiPlayerOfTheMatch : Widget
{
    const float SecondsShown = 3;

    readonly Caption textPlayerName = new("", 56) { Place = new(0, -96), Size = new(440, 70), IsPlain = true };
    readonly UIPrestigeLevel rank = new() { IsOwnPlayer = false, Element = { Place = new(0, 40) } };
    readonly Panel presentation = new() { Size = new(560, 420), IsActiveSelf = false };
    readonly UITweenFrame frame = new() { HiddenPlace = new(0, -900) };

    protected override Element Compose()
    {
        presentation.Title.Says("Panel.PlayerOfTheMatch");
        presentation.Ribbon.Size = new(600, 112);
        presentation.Children.Add(rank);
        presentation.Children.Add(textPlayerName);
        return new("player of the match") { Children = { presentation }, Components = { frame } };
    }

    protected override void Activated()
    {
        presentation.IsActiveSelf = false;
        if (MainUIController.Instance is not { PreviousGameScreen: GameScreen.MainScreen }
            && GameController.Instance is { GameCanceled: false, PlayerOfTheMatch: { } winner })
            Present(winner);
    }

    internal void Present(RoomPlayer winner)
    {
        presentation.IsActiveSelf = true;
        textPlayerName.Text = Helpers.GetPlayerNameWithoutId(winner.Nick);
        rank.Init(winner);
        frame.ActionMoveInOut();
        After(SecondsShown, HidePlayerOfTheMatch);
    }

    void HidePlayerOfTheMatch()
    {
        if (frame.IsVisible)
            frame.ActionMoveInOut();
    }
}
