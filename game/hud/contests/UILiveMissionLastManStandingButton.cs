namespace Skirmora.UI;

/// <summary>Lets a player who has fallen in the last man standing contest watch the others: each press shows the next one.</summary>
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

    /// <summary>Moves on when the army that is being watched falls.</summary>
    sealed class Watch : Component, IFrame
    {
        void IFrame.Frame()
        {
            if (CameraController.Instance is { } camera && camera.FollowSwarmTarget?.IsAlive() != true)
                ActionOnLiveMissionLastManStandingClicked();
        }
    }
}
