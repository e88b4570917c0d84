namespace Skirmora.UI;

/// <summary>Plays the short scenes before the heroes and the forge, which fill the whole screen.</summary>
public sealed class CutsceneController : Widget, IFrame
{
    const float CutsceneDuration = 5, SecondsBeforeTap = 0.25f;

    readonly HeroCutscene panelCutsceneHero = new() { IsActiveSelf = false };
    readonly ForgeCutscene panelCutsceneForge = new() { IsActiveSelf = false };

    Cutscene? playing;
    GameScreen next;
    double start;

    /// <summary>Raised with the screen that follows when the player skips the scene.</summary>
    public static Signal<GameScreen> OnCutsceneAborted { get; } = new();

    public static CutsceneController? Instance { get => field.OrNone(); private set; }

    // Above the menus and the windows, below the clouds of a match.
    protected override Element Compose() => new Canvas("Cutscenes") { Order = 70, Children = { panelCutsceneHero, panelCutsceneForge } };

    protected override void Created() => Instance = this;

    /// <summary>Plays the scene before a screen, if there is one.</summary>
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
        var isTapped = Input.Pointer is { WentDown: true } && Time.Now >= start + SecondsBeforeTap;
        if (!isTapped && Time.Now < start + CutsceneDuration)
            return;
        playing.End();
        playing = null;
        if (isTapped)
            OnCutsceneAborted.Raise(next);
    }
}
