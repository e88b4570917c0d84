namespace Skirmora;

/// <summary>The local player: name, nations and rewards.</summary>
public sealed partial class Player : Component
{
    const int LeastLevelOfPromotedPlayers = 6;

    readonly Dictionary<Enums.NationType, Nation> nations = [];

    /// <summary>Raised with the displayed name.</summary>
    public static Signal<string> OnPlayerNameChanged { get; } = new();

    public static Player? Instance { get => field.OrNone(); private set; }

    public Nation? CurrentNation { get; private set; }

    public int NationId => CurrentNation?.NationID ?? 0;

    /// <summary>The name that the player has chosen. What a server makes of it only counts there.</summary>
    string chosenName = "";

    /// <summary>The name on this server: in capitals, and with the number that makes it unique, such as OLE_1042.</summary>
    public string PlayerNameComplete
    {
        get;
        private set
        {
            if (field == value)
                return;
            Multiplayer.Client.Nick = field = value;
            OnPlayerNameChanged.Raise(PlayerName);
        }
    } = "";

    /// <summary>Whether the game server has made this name unique by adding a number.</summary>
    public bool IsNameUnique => PlayerNameComplete.Contains('_');

    /// <summary>The displayed name. Setting it means that the player has chosen it, on whatever server.</summary>
    public string PlayerName
    {
        get => Helpers.GetPlayerNameWithoutId(PlayerNameComplete);
        set
        {
            chosenName = Helpers.GetPlayerNameWithoutId(value.ToUpperInvariant());
            // Otherwise, it keeps its number.
            if (chosenName != PlayerName)
                PlayerNameComplete = chosenName;
        }
    }

    /// <summary>Whether the player still has the default name, in any language.</summary>
    public bool HasDefaultName => Texts.IsTextOf("Player.Name", chosenName);

    /// <summary>Takes over the name under which this server knows the player.</summary>
    public void TakeServersName(string name) => PlayerNameComplete = name.ToUpperInvariant();

    /// <summary>Translates the default name, "viking", into the current language.</summary>
    public void TranslateDefaultName()
    {
        if (HasDefaultName)
            PlayerName = Texts.Get("Player.Name");
    }

    protected override void Created()
    {
        Instance = this;
        ParseNations();
    }

    protected override void Activated()
    {
        Hear(TutorialController.OnCurrentTutorialStepChanged, HandleOnCurrentTutorialStepChanged);
        Hear(HeroTimer.OnHeroTimerEnded, HandleOnHeroTimerEnded);
        Hear(GameState.OnSavedDeviceIdLoaded, HandleOnSavedDeviceIdLoaded);
    }

    void HandleOnCurrentTutorialStepChanged(int step)
    {
        if (step == 1 && Level.LevelOfAllRounds <= 1)
            AddReward(new(RewardType.XP, Level.GetRequiredXp()));
        else if (step == TutorialController.DoneStep)
            CurrentNation?.UnlockHeroSkills(Level.LevelOfAllRounds);
    }

    void HandleOnHeroTimerEnded(int heroId) => CurrentNation?.SetCurrentHero(null);

    void HandleOnSavedDeviceIdLoaded(string deviceId)
    {
        if (Balancing.Instance.LeagueYoutuberUserIDs.Contains(GameState.Instance?.UserIdFromServer))
            Level.RaiseTo(LeastLevelOfPromotedPlayers);
    }

    [Unused] public static List<Enums.NationType> GetPlayableNations() => [Enums.NationType.Vikings];

    void ParseNations()
    {
        foreach (var row in Content.ReadJson("data/nations.json").List("Nations") ?? [])
        {
            var nation = Nation.ParseNation(row);
            nations.Add(nation.NationType, nation);
        }
    }

    public Hero? GetNationHeroByID(int heroId) => nations.GetValueOrDefault((Enums.NationType)(heroId / 100))?.GetHeroByID(heroId);

    /// <summary>Grants a reward at once.</summary>
    public void AddReward(Reward reward)
    {
        switch (reward.RewardType)
        {
            case RewardType.Gold: CurrencyGold.AddGold(reward.RewardValue); break;
            case RewardType.Rubies: CurrencyRuby.AddRubies(reward.RewardValue); break;
            case RewardType.Globes: CurrencyGlobe.AddGlobes(reward.RewardValue); break;
            case RewardType.XP: Level.AddXp(reward.RewardValue); break;
            case RewardType.Potion: BuffController.Instance?.AddPotionToInventory(reward.RewardValue, 1); break;
            case RewardType.IabItem: IABController.Instance?.AddGift(reward.Payload); break;
            default: Log.Warning($"Implement '{reward.RewardType}' Reward for Player!"); break;
        }
    }
}
