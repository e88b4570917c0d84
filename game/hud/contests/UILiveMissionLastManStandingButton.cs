namespace Skirmora.UI;

/// <summary>Lets a player who has fallen in the last man standing contest watch the others. Each press switches to the next army.</summary>
public sealed class UILiveMissionLastManStandingButton : RoundButton
{
    public UILiveMissionLastManStandingButton() : base("blue", "icon/busts-in-silhouette")
    {
        Components.Add(new Watch());
        OnClick = ActionOnLiveMissionLastManStandingClicked;
    }

    public static void ActionOnLiveMissionLastManStandingClicked()
    {
        var armies = SwarmsController.Instance?.GetAllSwarmGroups() ?? [];
        var watched = CameraController.Instance?.FollowSwarmTarget is { } army ? armies.IndexOf(army) : -1;
        var next = armies.FindIndex(watched + 1, static army => army.IsAlive());
        if (next < 0)
            next = armies.FindIndex(static army => army.IsAlive());
        if (next >= 0)
            CameraController.Instance?.FollowSwarm(armies[next], isEnemy: false);
    }

    /// <summary>Switches to another army when the one being watched falls.</summary>
    sealed class Watch : Component, IFrame
    {
        void IFrame.Frame()
        {
            if (CameraController.Instance is { } camera && camera.FollowSwarmTarget?.IsAlive() != true)
                ActionOnLiveMissionLastManStandingClicked();
        }
    }
}
