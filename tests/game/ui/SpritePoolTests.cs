namespace Skirmora.Tests;

public sealed class SpritePoolTests : GameTest
{
    static readonly SpritePool Pool = SpritePool.Instance;

    /// <summary>A missing picture is also logged, which fails the test.</summary>
    [Fact]
    public void EveryValueThatIsShownHasItsPicture()
    {
        foreach (var type in (RewardType[])[RewardType.Gold, RewardType.Rubies, RewardType.Globes, RewardType.XP, RewardType.Points])
            Check(type, Pool.GetCurrencySprite(type));
        foreach (var type in (RewardType[])[RewardType.Gold, RewardType.Rubies, RewardType.Globes])
            Check(type, Pool.GetCurrencyCardSprite(type));
        foreach (var contest in Enum.GetValues<LiveMissionType>().Where(contest => contest != LiveMissionType.None))
            Check(contest, Pool.GetLiveMissionSprite(contest));
        foreach (var skill in Enum.GetValues<ActiveSkillType>().Where(skill => skill != ActiveSkillType.None))
        {
            Check(skill, Pool.GetActiveSkillSprite(skill));
            Check(skill, Pool.GetSkillCardBackgroundSprite(skill));
        }
        foreach (var hero in Enum.GetValues<Hero.HeroIds>().Where(hero => hero != Hero.HeroIds.None))
        {
            Check(hero, Pool.GetHeroSprite(hero));
            Check(hero, Pool.GetHeroAvatar(hero));
        }
        for (var stars = 1; stars <= SpritePool.MostStars; stars++)
        {
            Check(stars, Pool.GetSkillCardSlotBackgroundSprite(stars));
            Check(stars, Pool.GetSkillCardSlotInGameFrameSprites(stars));
            Check(stars, Pool.GetSkillCardHealthbarBackgroundSprite(stars));
        }
        for (var percent = 0; percent <= 100; percent++)
            Check(percent, Pool.GetSkillCardHealthbarSprite(percent));
        Check("amount", Pool.GetSkillCardAmountBackgroundSprite());
        Check("battle", Pool.GetSkillCardSlotInGameBackgroundSprites());
        for (var color = 0; color < PlayerColors.Colors.Count; color++)
            Check(color, Avatars.Of(heroId: -1, color));
        for (var level = 0; level <= 300; level++)
        {
            var look = Pool.GetPrestigeLevelSprite(level / 50, level % 50);
            Check(level, look.PrestigeSprite);
            Check(level, look.LevelFrameSprite);
        }

        static void Check(object key, Picture? picture) => Assert.True(picture != null && picture != Pictures.Missing, $"{key} has no picture.");
    }

    /// <summary>Players would take one thing for another.</summary>
    [Fact]
    public void NothingElseHasTheSignOfAThing()
    {
        var signs = typeof(Signs).GetFields().Select(static field => (string)field.GetValue(null)!).ToArray();
        Assert.Distinct(signs);
        Assert.All(signs, static sign => Assert.NotNull(Pictures.TryFind(sign)));
        signs = [.. signs.Union(signs.Select(Signs.Large))];
        // Words without a slash are also the names of places on the maps.
        var files = Directory.GetFiles(Path.Combine(Content.Folder, "..", "game"), "*.cs", SearchOption.AllDirectories).Where(static file => !file.EndsWith("Signs.cs"));
        Assert.Empty(
            from file in files
            let code = File.ReadAllText(file)
            from sign in signs
            where sign.Contains('/') && code.Contains($"\"{sign}\"")
            select $"{Path.GetFileName(file)} must use the name in {nameof(Signs)} instead of '{sign}'.");
    }

    [Theory]
    [InlineData(0, 1, "prestige/0", "level-plate/1")]
    [InlineData(0, 9, "prestige/0", "level-plate/1")]
    [InlineData(1, 10, "prestige/1", "level-plate/10")]
    [InlineData(4, 49, "prestige/4", "level-plate/40")]
    [InlineData(5, 1, "prestige/4", "level-plate/40")]
    [InlineData(-1, 1, null, null)]
    public void ARankHasItsRingAndPlate(int prestige, int level, string? ring, string? plate)
    {
        var look = Pool.GetPrestigeLevelSprite(prestige, level);
        Assert.Equal((ring, plate), (look.PrestigeSprite?.Name, look.LevelFrameSprite?.Name));
    }

    [Theory]
    [InlineData(0, "bar/red")]
    [InlineData(29, "bar/red")]
    [InlineData(30, "bar/yellow")]
    [InlineData(100, "bar/green")]
    public void ACardsHealthHasItsColour(int percent, string bar) => Assert.Equal(bar, Pool.GetSkillCardHealthbarSprite(percent)?.Name);

    [Fact]
    public void ABotHasTheSameRankEverywhere()
    {
        Assert.Equal(("prestige/1", "Lv. 5"), RankOf(LeaderboardController.MakeBotPlayer("Greta")));
    }

    [Theory]
    [InlineData(2, 17, "prestige/2", "Lv. 17")]
    [InlineData(-5, int.MaxValue, "prestige/0", "Lv. 50")]
    [InlineData(int.MaxValue, int.MinValue, "prestige/4", "Lv. 1")]
    public void APlayerClaimsNoRankThatNobodyCanHave(int prestige, int level, string ring, string text)
    {
        var player = new RoomPlayer(2, "id", "Bo");
        player.Properties.Reset([new("PrestigeLevel", prestige), new("NationLevel", level)]);
        Assert.Equal((ring, text), RankOf(player));
    }

    static (string?, string) RankOf(RoomPlayer player)
    {
        var badge = new UIPrestigeLevel { IsOwnPlayer = false };
        badge.Init(player);
        var images = new List<Image>();
        badge.Element.CollectInChildren(images);
        return (images.Find(image => image.Picture?.Name.StartsWith("prestige/") == true)?.Picture?.Name, badge.Element.GetInChildren<Label>()!.Text);
    }
}
