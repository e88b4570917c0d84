namespace Skirmora.UI;

/// <summary>Gives its image a team's banner, which is fetched if it has its own address.</summary>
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

/// <summary>Makes an image show a team where it is created, or another one later.</summary>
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
