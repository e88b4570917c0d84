namespace Skirmora.UI;

/// <summary>A player's avatar, in a ring that shows the prestige level. A plate below it shows the level.</summary>
public sealed class UIPrestigeLevel : Widget
{
    const int MostPrestigeOfBots = 2, LeastLevelOfBots = 2, MostLevelOfBots = 49;

    readonly Image imagePlayerAvatar = new() { Size = new(136, 136) };
    readonly Image imagePrestigeFrame = new() { Size = new(216, 216) };
    readonly Image imageLevelFrame = new() { Place = new(0, -76), Size = new(150, 60) };
    readonly Caption textPlayerLevel = new("", 34) { Place = new(0, 3), Size = new(100, 40) };
    readonly LevelBurst levelUpFxObject = new();
    int shownLevel = 1;

    /// <summary>Whether the badge shows the local player whenever it appears, except in a battle.</summary>
    public bool IsOwnPlayer { get; init; } = true;

    protected override Element Compose()
    {
        imageLevelFrame.Children.Add(textPlayerLevel);
        return new("prestige")
        {
            Size = new(160, 200),
            Children = { levelUpFxObject, imagePlayerAvatar, imagePrestigeFrame, imageLevelFrame },
        };
    }

    protected override void Created() => HearWhenOn(Texts.OnLanguageChanged, ShowLevel);

    protected override void Activated()
    {
        levelUpFxObject.IsActiveSelf = false;
        if (!IsOwnPlayer || MainUIController.Instance is { CurrentGameScreen: GameScreen.Battle })
            return;
        Hear(SaveController.OnSaveGameLoaded, ShowOwnPlayer);
        Hear(Nation.OnCurrentHeroChanged, ShowOwnPlayer);
        ShowOwnPlayer();
    }

    protected override void Deactivated() => Object.CompleteTweens();

    void ShowOwnPlayer()
    {
        SetAvatar(Avatars.Own);
        SetPrestigeLevel(Level.PrestigeLevel, Level.PlayerLevel);
    }

    public void SetAvatar(Picture avatar) => imagePlayerAvatar.Picture = avatar;

    public void SetPrestigeLevel(int prestigeLevel, int playerLevel)
    {
        var look = SpritePool.Instance.GetPrestigeLevelSprite(prestigeLevel, playerLevel);
        (imagePrestigeFrame.Picture, imageLevelFrame.Picture) = (look.PrestigeSprite, look.LevelFrameSprite);
        shownLevel = playerLevel;
        ShowLevel();
    }

    void ShowLevel() => textPlayerLevel.Text = Texts.Get("Level.Short", shownLevel);

    /// <summary>Shows any player in the room, including bots.</summary>
    public void Init(RoomPlayer player)
    {
        SetAvatar(Helpers.GetDefaultAvatar());
        if (player.UserId == "")
            InitBot(player.Nick);
        else
            InitEnemy(player);
    }

    /// <summary>Shows another player's level, corrected if it is impossible.</summary>
    public void InitEnemy(RoomPlayer enemy)
    {
        var (prestige, level) = (enemy.Properties.Get("PrestigeLevel", 0), enemy.Properties.Get("NationLevel", 1));
        SetPrestigeLevel(Math.Max(0, prestige), Math.Clamp(level, 1, Balancing.Instance.MaxPlayerLevel));
    }

    /// <summary>Shows a random level for a bot. It depends on the bot's name, so that everybody sees the same one.</summary>
    public void InitBot(string botName)
    {
        var dice = new Dice((uint)Helpers.GetKey(botName));
        SetPrestigeLevel(dice.Int(0, MostPrestigeOfBots + 1), dice.Int(LeastLevelOfBots, MostLevelOfBots + 1));
    }

    /// <summary>Shows a new level with a burst of light.</summary>
    public Sequence StartLevelUp(int prestigeLevel, int playerLevel)
    {
        var size = Object.LocalScale;
        return Object.Sequence()
            .Then(Object.ScaleTo(0.8f * size, 0.25f).Eased(Ease.InBack))
            .Then(levelUpFxObject.Play)
            .Then(() => SetPrestigeLevel(prestigeLevel, playerLevel))
            .Then(Object.ScaleTo(size, 0.45f).Eased(Ease.OutBack));
    }
}
