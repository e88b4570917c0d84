namespace Skirmora.SwarmLogic;

/// <summary>The bot that leads the army, either permanently or in place of its player.</summary>
public sealed class ArmyBot(SwarmGroupController army)
{
    /// <summary>The potions that the bot can choose from.</summary>
    readonly List<int> known = [];

    SceneObject? mind;
    SwarmGroupAIController? companion;

    public string Name => companion?.BotPlayer ?? "";
    public int Seat => companion?.UsedSlot ?? 0;
    public bool IsInPlaceOfPlayer => companion is { IsOfflinePlayerControlledByAi: true };
    public AiStrength Strength { get; private set; }

    /// <summary>The strength with which the bot entered the battle.</summary>
    public AiStrength UsualStrength { get; private set; }

    public void Begin(AiStrength strength) => Strength = UsualStrength = strength;

    public void ChangeStrength(AiStrength strength)
    {
        Strength = strength;
        ApplyStrength();
        army.UpdateGoPlayerName();
    }

    public void SetReferences(SceneObject mind, SwarmGroupAIController companion) => (this.mind, this.companion) = (mind, companion);

    void ApplyStrength()
    {
        if (AiVision.GetBotDifficulty(Strength) is { } row)
            army.AiVision.BotDifficulty = row.Clone();
    }

    /// <summary>Puts the bot in charge of the army. It only acts on the peer that runs the army.</summary>
    public void TakeOver(bool isInPlaceOfPlayer)
    {
        ApplyStrength();
        if (mind == null)
            UnitCreator.Instance?.PrepareSwarnGroupForBotAi(army).ManualInit(army, isInPlaceOfPlayer);
        if (army.IsOwner())
            army.AiVision.EnableAi();
        else
            army.AiVision.DisableAi();
    }

    /// <summary>Called after a respawn. Sometimes makes the bot drink a random potion; better bots do so more often.</summary>
    public void DrinkPerhaps()
    {
        if (BuffController.Instance is not { } potions || !Dice.Rules.Chance(army.AiVision.BotDifficulty.SkillSet.PotionBuffUsageOnRespawnProbability))
            return;
        known.Clear();
        var all = potions.GetListOfBuffs();
        for (var i = 0; i < all.Count; i++)
            if (BuffController.CanUsePotionId(all[i].Id))
                known.Add(all[i].Id);
        if (known.Count > 0)
            army.RequestAddPotionBuff(Dice.Rules.Pick(known));
    }

    /// <summary>Tells the bot that one of its swarms has won or lost a fight, and how many soldiers the swarm had before and after.</summary>
    public void HearOfFight(int oldBoidCount, int newBoidCount)
    {
        if (army.AiVision.MainAiBehaviorTree is not { } tree)
            return;
        var change = oldBoidCount > 0 ? newBoidCount * 100 / oldBoidCount - 100 : newBoidCount;
        tree.SendEvent(change >= 0 ? "OnWonSwarmFight" : "OnLostSwarmFight", change);
    }

    public void HearOfObstacle(SwarmController swarm, Obstacle obstacle)
    {
        if (!army.IsPlayerGroup() && army.IsOwner())
            army.AiVision.OnObstacleCollision(swarm, obstacle);
    }

    /// <summary>Called when any two enemy swarms collide. Tells the bot if one of them is its own.</summary>
    public void HandleOnArmyCollision(SwarmController swarm1, SwarmController swarm2, Vector3 origin)
    {
        var isFirst = swarm1.GetGroupId() == army.GetGroupID();
        if (isFirst != (swarm2.GetGroupId() == army.GetGroupID()))
            army.AiVision.MainAiBehaviorTree?.SendEvent("OnSwarmCollision", isFirst ? swarm2 : swarm1);
    }
}
