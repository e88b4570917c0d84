namespace Skirmora.UI;

/// <summary>The players' avatars. All of them come with the game; none is ever loaded from an address that another player has sent.</summary>
public static class Avatars
{
    /// <summary>The local player's avatar.</summary>
    public static Picture Own => Of(Player.Instance?.CurrentNation?.GetCurrentHero()?.Id ?? -1, PlayerColors.OwnColorId);

    /// <summary>The avatar for an army: its hero, or one of its soldiers.</summary>
    public static Picture Of(int heroId, int colorId) => SpritePool.Instance.GetHeroAvatar((Hero.HeroIds)heroId)
        ?? Pictures.Find($"avatar/{PlayerColors.PictureNames[colorId]}");

    /// <summary>A soldier whose colour depends on the player's id, so that it is always the same.</summary>
    public static Picture OfStranger(string userId) => Of(-1, Math.Abs(Helpers.GetKey(userId) % PlayerColors.ColorNames.Count));

    /// <summary>The avatar with this name, or the default one.</summary>
    public static Picture Named(string name) => Pictures.TryFind($"avatar/{name}") ?? Helpers.GetDefaultAvatar();
}
