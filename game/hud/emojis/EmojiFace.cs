namespace Skirmora.UI;

/// <summary>A face that somebody makes, with the name below it.</summary>
public sealed class EmojiFace : Element
{
    const float SecondsOfEnd = 0.5f;

    readonly Image face;
    readonly Element name;

    public EmojiFace(int emojiId, string playerName)
    {
        Children.Add(face = new($"emoji/{emojiId}") { Size = new(104, 104) });
        Children.Add(name = new Caption(Helpers.GetPlayerNameWithoutId(playerName), 24) { Place = new(0, -66), Size = new(220, 30), IsPlain = true });
    }

    /// <summary>Pops up, a little larger than it stays.</summary>
    public void Appear()
    {
        face.LocalScale = Vector3.Zero;
        name.Alpha = 0;
        name.FadeTo(1, 0.3f);
        face.Sequence().Then(face.ScaleTo(1.2f, 0.3f).Eased(Ease.OutQuad)).Then(face.ScaleTo(1, 0.2f).Eased(Ease.InOutSine));
    }

    public void Vanish()
    {
        face.StopTweens();
        face.ScaleTo(0, SecondsOfEnd).Eased(Ease.InBack);
        name.FadeTo(0, SecondsOfEnd);
    }
}
