namespace Skirmora.UI;

/// <summary>Darkens the edges of the screen while the player's whole army is hiding among trees.</summary>
public sealed class ShowHideVignetteHideInTrees(Image vignetteImage) : Component
{
    const float MaxAlpha = 0.75f;
    const float FadeTime = 0.75f;

    bool isVignetteActive;

    protected override void Activated()
    {
        vignetteImage.Alpha = 0;
        Hear(SwarmController.OnShowHideSwarm, HandleOnShowHideSwarm);
        Hear(GUIController.OnShowInGameUI, HandleOnShowInGameUI);
    }

    void HandleOnShowHideSwarm(SwarmController swarm, bool isHidden)
    {
        if (swarm.IsOwnPlayerSwarm && swarm.ParentGroup!.IsWholeArmyHiddenInTrees() != isVignetteActive)
            Show(!isVignetteActive);
    }

    void Show(bool isActive)
    {
        isVignetteActive = isActive;
        vignetteImage.StopTweens();
        vignetteImage.FadeTo(isActive ? MaxAlpha : 0, FadeTime).Eased(isActive ? Ease.InOutQuint : Ease.InOutSine);
    }

    void HandleOnShowInGameUI(bool afterRespawn)
    {
        isVignetteActive = false;
        vignetteImage.StopTweens();
        vignetteImage.Alpha = 0;
    }
}
