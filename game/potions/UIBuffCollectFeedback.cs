namespace Skirmora.UI;

/// <summary>Briefly shows the name of an effect that the player's army has just gained.</summary>
public sealed class UIBuffCollectFeedback : Widget
{
    const float SecondsShown = 2, FadeTime = 0.25f;

    readonly Image imageBuff = new() { Anchor = Spot.Left, Place = new(14, 0), Size = new(64, 64) };
    readonly Caption textBuffType = new("", 34) { Anchor = Spot.Left, Place = new(88, 0), Size = new(190, 46), Align = Spot.Left };
    readonly Caption textBuffValue = new("", 34) { Anchor = Spot.Right, Place = new(-18, 0), Size = new(100, 46), Align = Spot.Right, Color = Tone.Gold };

    protected override Element Compose() => new Image("panel/night") { Size = new(390, 84), Alpha = 0, Children = { imageBuff, textBuffType, textBuffValue } };

    protected override void Created()
    {
        HearWhenOn(SwarmGroupController.OnPowerUpAdded, buff => Show(buff.Type, (int)MathF.Round(buff.BuffValue * 100)));
        HearWhenOn(BuffController.OnPotionBuffUsed, HandleOnPotionBuffUsed);
    }

    protected override void Activated()
    {
        Element.StopTweens();
        Element.Alpha = 0;
    }

    /// <summary>Shows the potion's effect. A potion that only gives the army a power-up is skipped, because its effect starts later.</summary>
    void HandleOnPotionBuffUsed(int buffId)
    {
        if (BuffController.Instance?.GetBuffByID(buffId) is { Effect.PowerUp: PowerUp.PowerUpType.None } buff)
            Show(buff.EffectType, buff.Effect.EffectValue);
    }

    /// <param name="value">The size of the effect in percent; 0 if it isn't a percentage.</param>
    void Show(BuffEffectType type, int value)
    {
        imageBuff.Picture = UIActiveBuff.PictureOf(type);
        textBuffType.Text = Texts.Get($"Buff.{type}");
        textBuffValue.Text = value == 0 ? "" : Helpers.WriteChange(value);
        Element.StopTweens();
        Element.Alpha = 0;
        Element.FadeTo(1, FadeTime);
        Element.FadeTo(0, FadeTime).After(SecondsShown);
    }
}
