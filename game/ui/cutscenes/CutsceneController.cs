namespace Skirmora.UI;

/// <summary>Plays the full-screen cutscenes that introduce the heroes' screen and the forge.</summary>
public sealed class CutsceneController : Widget, IFrame
{
    const float CutsceneDuration = 5, SecondsBeforeTap = 0.25f;

    readonly HeroCutscene panelCutsceneHero = new() { IsActiveSelf = false };
    readonly ForgeCutscene panelCutsceneForge = new() { IsActiveSelf = false };

    Cutscene? playing;
    GameScreen next;
    double start;

    /// <summary>Raised when the player skips a cutscene, with the screen that it leads to.</summary>
    public static Signal<GameScreen> OnCutsceneAborted { get; } = new();

    public static CutsceneController? Instance { get => field.OrNone(); private set; }

    public bool IsPlaying => playing != null;

    // Drawn above the menus and windows, but below the clouds that cover the start of a match.
    protected override Element Compose() => new Canvas("Cutscenes") { Order = 70, Children = { panelCutsceneHero, panelCutsceneForge } };

    protected override void Created() => Instance = this;

    /// <summary>Plays the cutscene that introduces a screen, if there is one.</summary>
    public void ShowCutscene(GameScreen screen)
    {
        Cutscene? scene = screen switch
        {
            GameScreen.Hero => panelCutsceneHero,
            GameScreen.Forge => panelCutsceneForge,
            _ => null,
        };
        if (scene == null)
            return;
        playing?.End();
        (playing, next, start) = (scene, screen, Time.Now);
        scene.Begin();
    }

    void IFrame.Frame()
    {
        if (playing == null)
            return;
        var isTapped = Input.Pointer is { WentDown: true } || Input.WentDown(Key.Enter) || Input.WentDown(Key.SmallEnter);
        if (isTapped && Time.Now >= start + SecondsBeforeTap)
            Skip();
        else if (Time.Now >= start + CutsceneDuration)
            End();
    }

    /// <summary>Ends the cutscene, and opens the screen that it introduces.</summary>
    public void Skip()
    {
        End();
        OnCutsceneAborted.Raise(next);
    }

    void End()
    {
        playing?.End();
        playing = null;
    }
}
