namespace Skirmora.SwarmLogic;

// The names of armies, and what lets a bot lead one.
public sealed partial class SwarmGroupController
{
    string playerName = "";
    SceneObject? botAi;
    SwarmGroupAIController? swarmGroupAiController;

    /// <summary>How well the army's bot plays.</summary>
    public AiStrength AiStrength { get; private set; }

    /// <summary>The name of the player or bot who leads the army.</summary>
    public string GetPlayerName() => playerName != "" ? playerName : swarmGroupAiController?.BotPlayer ?? "";

    /// <summary>Names the army after who leads it.</summary>
    public void UpdateGoPlayerName()
    {
        foreach (var swarm in swarms)
            swarm.UpdateBotNameLabel();
        var isOffline = swarmGroupAiController is { IsOfflinePlayerControlledByAi: true };
        Object.Name = $"Player({groupID}) '{GetPlayerName()}'{(isOffline ? " - Offline" : "")} [{(isPlayerGroup ? "Human" : $"{AiStrength} Bot")}]";
    }

    public void SetBotAiReferences(SceneObject botAiGo, SwarmGroupAIController aiController) => (botAi, swarmGroupAiController) = (botAiGo, aiController);

    /// <summary>Makes the bot easier or harder.</summary>
    public void UpdateBotDifficulty(AiStrength aiStrength)
    {
        AiStrength = aiStrength;
        UpdateBotDifficulty();
        UpdateGoPlayerName();
    }

    void UpdateBotDifficulty()
    {
        if (AiVision.GetBotDifficulty(AiStrength) is { } row)
            AiVision.BotDifficulty = row.Clone();
    }

    /// <summary>Lets a bot lead the army from now on, or no longer.</summary>
    public void SetAI(bool isAIEnabled)
    {
        if (isAIEnabled)
            SetupSwarmForAi(isOfflinePlayerOverride: true);
        else
            AiVision.DisableAi();
    }

    /// <summary>A bot takes over the army of a player.</summary>
    public void BecomeAiDriven()
    {
        if (!Multiplayer.Client.Room.IsMaster)
            return;
        isPlayerGroup = false;
        SetupSwarmForAi(isOfflinePlayerOverride: true);
    }

    void SetupSwarmForAi(bool isOfflinePlayerOverride)
    {
        UpdateBotDifficulty();
        if (botAi == null)
            UnitCreator.Instance?.PrepareSwarnGroupForBotAi(this).ManualInit(this, isOfflinePlayerOverride);
        if (IsOwner())
            AiVision.EnableAi();
        else
            AiVision.DisableAi();
    }
}
