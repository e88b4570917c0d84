namespace Skirmora.UI;

/// <summary>Gives its image the banner of a team. One with an address of its own is fetched.</summary>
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

/// <summary>Lets an image show a team where it is made, or another one later.</summary>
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
