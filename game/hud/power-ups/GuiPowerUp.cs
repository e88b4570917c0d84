namespace Skirmora.UI;

/// <summary>
/// The button for the army's power-up: tapping it or pressing Q uses the power-up. If the army has none, the button opens and closes
/// the potion wheel, if that is available.
/// </summary>
public sealed class GuiPowerUp : Widget, IFrame
{
    const float SecondsOfFlight = 0.7f, SecondsOfShine = 1.2f;

    readonly RoundButton button = new("yellow", Signs.Potion, share: 0.66f) { Stretch = Vector2.One, Size = default };
    readonly Image shine = new("shine") { Size = new(300, 300), IsActiveSelf = false };

    /// <summary>A power-up that has just been won, flying to the button.</summary>
    readonly Image prize = new() { Size = new(120, 120), IsActiveSelf = false };

    /// <summary>The icon of the next power-up.</summary>
    readonly Image next = new() { Anchor = Spot.BottomLeft, Pivot = Spot.Middle, Place = new(10, 14), Size = new(62, 62) };

    readonly Image sign;
    PowerUpType held;

    public GuiPowerUp() => sign = (Image)button.Children[0];

    Action Arrive => field ??= () =>
    {
        prize.IsActiveSelf = false;
        Shine();
    };

    static bool IsWheelOpen => GuiGame.Instance is { IsPotionWheelOpen: true };

    protected override Element Compose()
    {
        shine.Components.Add(new BlendShaderProperty(alpha => shine.Alpha = alpha) { StartValue = 1, EndValue = 0, Duration = SecondsOfShine });
        button.OnClick = Use;
        button.Components.Add(new BattleSign(SignRank.Panel));
        button.Children.Add(next);
        button.Children.Add(new Caption($"{Key.Q}", 40) { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-14, -14) });
        return new("power-up") { Children = { shine, button, prize } };
    }

    /// <summary>The icon of a power-up.</summary>
    public static Picture PictureOf(PowerUpType powerUp) => Pictures.Find(PowerUpKind.Of(powerUp)?.Sign ?? "power-up/any");

    protected override void Created() => HearWhenOn(PowerUp.OnPowerUpCollected, HandleOnPowerUpCollected);

    protected override void Activated()
    {
        shine.IsActiveSelf = false;
        Follow();
    }

    /// <summary>Makes a power-up from a shrine fly to the button.</summary>
    void HandleOnPowerUpCollected(int consumerId, PowerUpType powerUp, Vector3 origin, bool isFromShrine)
    {
        if (SwarmGroupController.Instance is not { CurrentPowerUpManager.AreAllowed: true } army || army.GetGroupID() != consumerId
            || Camera.Main is not { } camera || Element.GetInParents<Canvas>() is not { } canvas)
            return;
        LetFly(PictureOf(powerUp), canvas.ToPoint(camera.ToScreen(origin)) - Element.PointAt(Spot.Middle));
    }

    void LetFly(Picture won, Vector2 from)
    {
        prize.StopTweens();
        (prize.Picture, prize.Place, prize.IsActiveSelf) = (won, from, true);
        prize.MoveTo(Vector2.Zero, SecondsOfFlight).Eased(Ease.InOutSine).OnEnd(Arrive);
    }

    void Shine()
    {
        shine.IsActiveSelf = false;
        shine.IsActiveSelf = true;
        button.CompleteTweens();
        button.PunchScale(0.25f, 0.5f);
    }

    void IFrame.Frame()
    {
        Follow();
        if (button.IsActiveSelf && button.IsUsable && Input.WentDown(Key.Q))
            Use();
    }

    /// <summary>Updates the button in every frame, so that it always matches the state of the battle.</summary>
    void Follow()
    {
        var army = SwarmGroupController.Instance;
        var powerUps = army?.CurrentPowerUpManager;
        held = powerUps?.PowerUpType1 ?? PowerUpType.None;
        button.IsActiveSelf = army?.GroupTerrorGoat == null && powerUps is not { AreAllowed: false } && (held != PowerUpType.None || BuffController.Instance != null);
        button.IsUsable = army is { IsBusy: false } && army.IsAlive();
        button.Wear(held != PowerUpType.None ? "round/blue" : "round/yellow");
        sign.Picture = held != PowerUpType.None ? PictureOf(held) : Pictures.Find(IsWheelOpen ? "mark/close" : Signs.Potion);
        next.IsActiveSelf = powerUps is { PowerUpType2: not PowerUpType.None };
        if (next.IsActiveSelf)
            next.Picture = PictureOf(powerUps!.PowerUpType2);
    }

    void Use()
    {
        if (held != PowerUpType.None)
            SwarmGroupController.Instance?.SendUsePowerUp();
        else if (IsWheelOpen)
            MainUIController.Instance?.HidePotionWheel();
        else
            MainUIController.Instance?.ShowPotionWheel();
    }
}
