namespace Skirmora.UI;

/// <summary>An emoji that a player has sent, with the player's badge and name.</summary>
public sealed class EmojiFace : Element
{
    const float SecondsOfEnd = 0.5f;

    readonly UIPrestigeLevel rank = new() { IsOwnPlayer = false };
    readonly Image face;
    readonly Element name, badge;

    public EmojiFace(int emojiId, SwarmGroupController army)
        : this(emojiId, army.IsPlayerGroup() && army.Owner is { } player ? player : new(army.GetGroupID(), "", army.GetPlayerName())) =>
        rank.SetAvatar(Avatars.Of(army.HeroId, army.UsedColorId));

    public EmojiFace(int emojiId, RoomPlayer player)
    {
        rank.Init(player);
        badge = rank.Element;
        badge.Place = new(-54, -8);
        Children.Add(face = new($"emoji/{emojiId}") { Place = new(22, 0), Size = new(104, 104) });
        Children.Add(badge);
        Children.Add(name = new Caption(Helpers.GetPlayerNameWithoutId(player.Nick), 24) { Place = new(0, -70), Size = new(240, 30), IsPlain = true });
    }

    /// <summary>Shows the player's badge and name first, then makes the emoji pop up.</summary>
    public void Appear()
    {
        face.LocalScale = badge.LocalScale = Vector3.Zero;
        name.Alpha = 0;
        name.FadeTo(1, 0.3f);
        badge.ScaleTo(0.45f, 0.3f).Eased(Ease.OutBack);
        face.Sequence().Pause(0.15f).Then(face.ScaleTo(1.2f, 0.3f).Eased(Ease.OutQuad)).Then(face.ScaleTo(1, 0.2f).Eased(Ease.InOutSine));
    }

    public void Vanish()
    {
        foreach (var part in (Element[])[face, badge])
        {
            part.StopTweens();
            part.ScaleTo(0, SecondsOfEnd).Eased(Ease.InBack);
        }
        name.FadeTo(0, SecondsOfEnd);
    }
}
