namespace Skirmora.UI;

/// <summary>Shows a temporary effect on the player's army, with the seconds left.</summary>
public sealed class UIActiveBuff : Widget, IFrame
{
    /// <summary>How many seconds before the end the icon starts to blink.</summary>
    const int Last = 3;

    readonly Image imageBuff = new() { Size = new(78, 78), Place = new(0, 14) };
    readonly Caption textBuffDuration = new("", 40) { Anchor = Spot.Bottom, Place = new(0, -4), Size = new(100, 46) };
    double endTime;
    int shown;

    protected override Element Compose() =>
        new Image("card-ring/back") { Size = new(104, 104), Children = { imageBuff, textBuffDuration } };

    /// <summary>The picture for an effect: that of its power-up if it has one, otherwise that of its potion.</summary>
    public static Picture? PictureOf(BuffEffect.BuffEffectType type) =>
        BuffEffect.PowerUpOf(type) is var powerUp and not PowerUp.PowerUpType.None
            ? GuiPowerUp.PictureOf(powerUp)
            : SpritePool.Instance.GetPotionSprite(type);

    /// <summary>Called when the effect starts or is renewed.</summary>
    public void ShowActiveBuff(TempBuff buff)
    {
        imageBuff.Picture = PictureOf(buff.Type);
        (endTime, shown) = (buff.EndTime, -1);
        Element.StopTweens();
        Element.LocalScale = new(1.8f);
        Element.ScaleTo(1, 0.5f).Eased(Ease.OutBack);
    }

    void IFrame.Frame()
    {
        var left = Math.Max(0, (int)Math.Ceiling(endTime - Multiplayer.Client.Time));
        Element.Alpha = left > Last ? 1 : 0.65f + 0.35f * MathF.Cos((float)(endTime - Multiplayer.Client.Time) * MathF.Tau);
        if (left == shown)
            return;
        shown = left;
        textBuffDuration.Text = Phrase.Of($"{left}");
    }
}
