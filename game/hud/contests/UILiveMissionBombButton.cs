namespace Skirmora.UI;

/// <summary>
/// Drops a bomb in the mine marathon when the player taps the button or presses Q. A shrinking dark overlay and a number show how long the player has
/// to wait for the next one.
/// </summary>
public sealed class UILiveMissionBombButton : RoundButton
{
    public UILiveMissionBombButton() : base("red", Signs.Bomb, share: 0.66f)
    {
        var (shade, seconds) = (new Image("round/grey/normal") { Stretch = Vector2.One, Color = Tone.Ink.WithAlpha(0.55f), FillWay = FillWay.Up }, new Caption("", 56));
        Children.Add(shade);
        Children.Add(seconds);
        Children.Add(new Caption($"{Key.Q}", 40) { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-14, -14) });
        Components.Add(new CoolDown(shade, seconds));
        OnClick = ActionOnLiveMissionBombClicked;
    }

    static LiveMissionMineMarathon? Contest => LiveMissionController.Instance?.CurrentLiveMission as LiveMissionMineMarathon;

    public static void ActionOnLiveMissionBombClicked()
    {
        if (SwarmGroupController.Instance is { } army && army.IsAlive() && Contest?.HasBomb(army) == true
            && InputController.Instance is not { ActionFreezeCoolDownIsActive: true })
            army.DropBomb();
    }

    sealed class CoolDown(Image shade, Caption seconds) : Component, IFrame
    {
        void IFrame.Frame()
        {
            var left = SwarmGroupController.Instance is { } army ? Contest?.SecondsUntilBomb(army) ?? 0 : 0;
            var button = (Button)Object;
            button.IsUsable = left <= 0;
            shade.Fill = left / Balancing.Instance.LiveMissionMineMarathonCoolDown;
            seconds.Text = left <= 0 ? "" : Phrase.Of($"{MathF.Ceiling(left):0}");
            if (button.IsUsable && Input.WentDown(Key.Q))
                ActionOnLiveMissionBombClicked();
        }
    }
}
