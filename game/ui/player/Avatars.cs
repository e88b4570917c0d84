namespace Skirmora.UI;

/// <summary>The faces by which players recognise each other. All are pictures of the game: no address that somebody sends is ever opened.</summary>
public static class Avatars
{
    /// <summary>The local player's face.</summary>
    public static Picture Own => Of(Player.Instance?.CurrentNation?.GetCurrentHero()?.Id ?? -1, PlayerColors.OwnColorId);

    /// <summary>An army's face: its hero, or one of its soldiers.</summary>
    public static Picture Of(int heroId, int colorId) => SpritePool.Instance.GetHeroAvatar((Hero.HeroIds)heroId)
        ?? Pictures.Find($"avatar/{PlayerColors.PictureNames[colorId]}");

    /// <summary>A soldier whose colour makes a stranger recognisable.</summary>
    public static Picture OfStranger(string userId) => Of(-1, Math.Abs(Helpers.GetKey(userId) % PlayerColors.ColorNames.Count));

    /// <summary>The face with this name, or the default one.</summary>
    public static Picture Named(string name) => Pictures.TryFind($"avatar/{name}") ?? Helpers.GetDefaultAvatar();
}
