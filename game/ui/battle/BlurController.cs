namespace Skirmora.UI;

/// <summary>Blurs the battlefield while the player is asked whether to leave it.</summary>
public sealed class BlurController(Camera blurEffect) : Component
{
    const float BlurTime = 0.5f;

    Tween? blurTween;

    protected override void Activated()
    {
        Hear(UIFeedbackController.OnFeedbackScreenOpened, HandleOnFeedbackScreenOpened);
        Hear(UIFeedbackController.OnFeedbackScreenClosed, DisableBlurEffect);
        Hear(GameController.OnRestart, DisableBlurEffect);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(TutorialController.OnCurrentTutorialStepChanged, HandleOnCurrentTutorialStepChanged);
    }

    protected override void Deactivated() => DisableBlurEffect();

    void HandleOnFeedbackScreenOpened()
    {
        if (UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.ExitLiveGame })
            HandleOnActivateBlur(activateBlur: true, instant: false);
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (afterRespawn)
            DisableBlurEffect();
    }

    /// <summary>Blurs the battlefield between the tutorial's opening scene and its battle.</summary>
    void HandleOnCurrentTutorialStepChanged(int step)
    {
        if (step is 1 or 2)
            HandleOnActivateBlur(activateBlur: step == 1, instant: false);
    }

    public void HandleOnActivateBlur(bool activateBlur, bool instant)
    {
        blurTween?.Stop();
        blurTween = Object.Tween(blurEffect.Blur, activateBlur ? 1 : 0, instant ? 0 : BlurTime, SetBlur).InRealTime();
    }

    public void SetBlur(float value) => blurEffect.Blur = value;

    public void DisableBlurEffect()
    {
        blurTween?.Stop();
        SetBlur(0);
    }
}
