namespace Skirmora.Tests;

/// <summary>Plays whole rounds in a player's copy of the game: gives the orders that a good bot would, and presses what only players can press.</summary>
static class Warrior
{
    static readonly BuffEffect.BuffEffectType[] Potions =
        [BuffEffect.BuffEffectType.Attack, BuffEffect.BuffEffectType.Speed, BuffEffect.BuffEffectType.PowerUpBomb, BuffEffect.BuffEffectType.PowerUpPowerStar];

    /// <summary>Gives the player a hero and potions. The seed decides the hero, the date and the game's random numbers.</summary>
    public static void Prepare(int seed)
    {
        Log.Level = LogLevel.Error;
        Dice.SeedAll(seed);
        var begin = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddDays(seed % 1000);
        Time.UtcClock = () => begin.AddSeconds(Time.Real);
        Settings.SetBool("EquipCheckEnabled", false);
        var heroes = Player.Instance!.CurrentNation!.GetOfferedHeroes().FindAll(hero => hero.Ownership == Ownership.Owning);
        Leadership.Use(heroes[seed % heroes.Count]);
        foreach (var potion in Potions)
            BuffController.Instance!.AddPotionToInventory(BuffController.Instance.GetBuffIdByEffect(potion, 1), 100);
        Scenes.Lasting.Add(new SceneObject("witness") { Components = { new Witness() } });
    }

    /// <summary>Called twice a second.</summary>
    public static void Act()
    {
        // Nobody is watching, so no soldier needs to be drawn.
        Camera.Main?.Object.Destroy();
        if (UIFeedbackController.Instance?.Find<UIConnectionLost>() is { IsOn: true } lost && NetworkController.Line == Line.Found)
            lost.ActionTryToReconnect();
        if (GUIController.Instance!.IsKillScreenActive)
            GUIController.Instance.StartRespawn();
        if (SwarmGroupController.Instance is not { } army || !army.IsAlive())
            return;
        if (army.AiVision.MainAiBehaviorTree == null)
            Think(army);
        army.AiVision.EnableAi();
        if (Dice.Rules.Chance(0.02f))
            BuffController.Instance!.UsePotionOfEffect(Dice.Rules.Pick(Potions));
    }

    /// <summary>Leaves any battle, and closes its result. Returns whether the player is back at the main screen.</summary>
    public static bool GoHome()
    {
        Witness.Forget();
        GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false);
        if (MainUIController.Instance!.CurrentGameScreen == GameScreen.TreasureChamber)
            MainUIController.Instance.OpenScreen(GameScreen.MainScreen);
        return MainUIController.Instance.CurrentGameScreen == GameScreen.MainScreen && !Multiplayer.Client.Room.IsJoined;
    }

    static void Think(SwarmGroupController army)
    {
        var mind = new BehaviorTree(new(army, army.AiVision), BotTrees.BuildBot) { IsEnabled = false };
        army.AiVision.MainAiBehaviorTree = mind;
        army.Object.Children.Add(new SceneObject("mind") { Components = { mind } });
    }
}
