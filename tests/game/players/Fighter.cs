namespace Skirmora.Tests;

/// <summary>Plays whole rounds with others, over a connection that falls silent now and then.</summary>
sealed class Fighter(string name, GamePlayer player)
{
    public string Name => name;
    public RoomClient Client { get; } = player.Client;

    /// <summary>When the player goes into battle.</summary>
    public double SetsOutAt { get; set; }

    /// <summary>When the silent connection works again.</summary>
    public double HearsAgainAt { get; set; }

    public bool IsSilent { get => player.Cable.IsCut; set => player.Cable.IsCut = value; }

    /// <summary>Whether the battle's countdown is over.</summary>
    public bool IsFighting => Client.Room.IsJoined && player.Ask(static () => GameController.Instance!.CurrentMatch == GameController.MatchState.Running);

    /// <summary>Whether all messages from the other players have arrived.</summary>
    public bool Hears => !IsSilent && !Client.Room.IsBehind;

    /// <summary>How the round ended for this player; empty until then.</summary>
    public Dictionary<string, string> End => player.Ask(static () => Witness.End);

    /// <summary>The battle as this player sees it.</summary>
    public Dictionary<string, string> See() => player.Ask(Witness.See);

    /// <inheritdoc cref="Witness.FindUnseen"/>
    public string[] FindUnseen() => player.Ask(Witness.FindUnseen);

    /// <summary>Whether the next contest is due within a second.</summary>
    public bool IsPauseOver => player.Ask(static () => LiveMissionController.Instance is { CurrentLiveMission: null } contests && contests.GetTimeTillNextLiveMission().Seconds == 0);

    /// <param name="friendsRoom">The room in which friends fight; null to look for any battle.</param>
    public void SetOut(string? friendsRoom = null) => player.Do(() =>
    {
        if (friendsRoom == null)
            MainUIController.Instance!.CheckAndStartBattle();
        else
            NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(friendsRoom, []);
    });

    /// <summary>Goes from the result of a match to the main screen.</summary>
    public void OpenMenu() => player.Do(static () => MainUIController.Instance!.OpenScreen(GameScreen.MainScreen));

    public void Leave() => player.Do(static () => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));

    public void Act() => player.Do(Warrior.Act);

    /// <summary>Takes the player a step closer to the main screen, and returns whether it is reached.</summary>
    public bool GoHome()
    {
        IsSilent = false;
        return player.Ask(Warrior.GoHome);
    }
}
