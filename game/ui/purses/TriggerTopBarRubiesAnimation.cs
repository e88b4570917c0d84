namespace Skirmora.UI;

/// <summary>Makes the ruby icon shine when the player gets rubies, and sway when the player doesn't have enough.</summary>
public sealed class TriggerTopBarRubiesAnimation : Component
{
    const float SecondsOfShine = 1.1f, SecondsOfSway = 0.5f, Sway = 18;

    readonly Image light = new("shine") { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(24, 0), Size = new(170, 170), LocalScale = Vector3.Zero };

    protected override void Created()
    {
        Object.Parent!.Children.Add(light);
        light.SiblingIndex = 0;
    }

    protected override void Activated()
    {
        Hear(CurrencyRuby.OnPlayerRubiesChanged, HandleOnPlayerRubiesChanged);
        Hear(CurrencyRuby.OnPlayerNotEnoughRubies, HandleOnPlayerNotEnoughRubies);
    }

    protected override void Deactivated()
    {
        CancelAll();
        Object.CompleteTweens();
        light.StopTweens();
        light.LocalScale = Vector3.Zero;
    }

    void HandleOnPlayerRubiesChanged(int rubies, bool increase)
    {
        var screen = MainUIController.Instance?.CurrentGameScreen;
        if (!increase || screen == GameScreen.Offerwall)
            return;
        Cancel(PlayStartGetAnimation);
        // On these screens, the rubies first fly to the icon.
        After(screen is GameScreen.Shop or GameScreen.TreasureChamber ? 1 : 0, PlayStartGetAnimation);
    }

    void PlayStartGetAnimation()
    {
        light.StopTweens();
        light.LocalScale = Vector3.Zero;
        light.TurnTo(light.LocalAngle + 90, SecondsOfShine);
        light.Sequence()
            .Then(light.ScaleTo(1, SecondsOfShine / 4).Eased(Ease.OutBack))
            .Pause(SecondsOfShine / 2)
            .Then(light.ScaleTo(0, SecondsOfShine / 4).Eased(Ease.InBack));
    }

    void HandleOnPlayerNotEnoughRubies()
    {
        Object.CompleteTweens();
        Object.Tween(0, 1, SecondsOfSway, share => Object.LocalAngle = Sway * (1 - share) * MathF.Sin(share * 3 * MathF.Tau));
    }
}
