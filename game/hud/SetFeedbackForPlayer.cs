namespace Skirmora.UI;

/// <summary>Tells the player in one line what has just happened to their army.</summary>
public sealed class SetFeedbackForPlayer : Widget
{
    const float Duration = 1.8f, FadeTime = 0.3f;

    readonly Caption textFeedbackPlayer = new("", 62) { Size = new(1000, 90), Color = Tone.Gold };

    protected override Element Compose() => new("feedback") { Children = { BattleSign.Hold(SignRank.Message, reach: 250, textFeedbackPlayer) } };

    protected override void Created() => HearWhenOn(MainUIController.OnPotionWheelVisibilityChanged, GiveWay);

    protected override void Activated()
    {
        textFeedbackPlayer.Alpha = 0;
        GiveWay(isWheelOpen: false);
    }

    /// <summary>Hides the text while the potion wheel is open in its place.</summary>
    void GiveWay(bool isWheelOpen) => Element.Alpha = isWheelOpen ? 0 : 1;

    /// <summary>Shows a text in place of the previous one.</summary>
    public void InitPlayerFeedback(string text)
    {
        Log.Debug($"### feedbackText: {text}");
        textFeedbackPlayer.Text = text;
        textFeedbackPlayer.PopUp();
        textFeedbackPlayer.FadeTo(0, FadeTime).After(Duration);
    }
}
