namespace Skirmora.UI;

/// <summary>Shows a team's banner in an image. Downloads the banner if it has a web address.</summary>
sealed class LeagueBanner(LeagueTeam team) : Component
{
    protected override void Activated() => Show();

    void Show()
    {
        var image = (Image)Object;
        image.Picture = SpritePool.Instance.GetLeagueHeadSprite(team);
        StopAll();
        if (WebPage.IsPage(team.TeamImageUrl))
            Run(Helpers.LoadAvatar(team.TeamImageUrl, picture => image.Picture = picture ?? image.Picture));
    }

    internal void Change(LeagueTeam other)
    {
        team = other;
        if (IsOn)
            Show();
    }
}

/// <summary>Adds a <see cref="LeagueBanner"/> to an image, or changes the team of an existing one.</summary>
static class LeagueBanners
{
    public static T Shows<T>(this T image, LeagueTeam team) where T : Image
    {
        if (image.Get<LeagueBanner>() is { } banner)
            banner.Change(team);
        else
            image.Components.Add(new LeagueBanner(team));
        return image;
    }
}
