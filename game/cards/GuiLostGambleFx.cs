namespace Skirmora.UI;

/// <summary>An animation for the text that announces a lost gamble: it turns red, shakes and disappears. So far, only the gallery shows it.</summary>
public sealed class GuiLostGambleFx : Component
{
    const float Pause = 0.25f;

    static readonly Color Lost = Color.Of(0xFF0000);

    Label LostText => (Label)Object;

    protected override void Activated()
    {
        LostText.StopTweens();
        (LostText.LocalScale, LostText.LocalAngle, LostText.Color, LostText.Alpha) = (Vector3.One, 0, Color.White, 0);
        var sequence = LostText.Sequence();
        sequence.After(Pause);
        sequence.At(0, LostText.TintTo(Lost, 0.25f))
            .At(0, LostText.FadeTo(1, 0.25f))
            .At(0, LostText.ScaleTo(1.2f, 1).Eased(Ease.OutQuad))
            .At(0, LostText.ShakeAngle(5, 1.75f, vibrato: 10))
            .At(1.25f, LostText.ScaleTo(1.5f, 0.25f).Eased(Ease.OutQuad))
            .At(1.25f, LostText.FadeTo(0, 0.5f))
            .Pause(Pause);
    }
}
