namespace Skirmora;

// Listens to the game's events, and counts them towards the goals.
public sealed partial class MissionController
{
    /// <summary>The highest strength level, counted from 0.</summary>
    const int HighestStrength = 9;

    /// <summary>The upgrades that some goals require the army to have, by goal.</summary>
    static readonly Dictionary<MissionTarget, int> ForgeTargets = new()
    {
        [MissionTarget.PlayWithBallista] = UpgradeController.Ballista,
        [MissionTarget.PlayWithCatapult] = UpgradeController.Catapult,
        [MissionTarget.PlayWithDragon] = UpgradeController.Dragon,
        [MissionTarget.PlayWithGoat] = UpgradeController.Goat,
        [MissionTarget.PlayWithDoubleTrouble] = UpgradeController.DoubleTrouble,
        [MissionTarget.PlayWithHerolikeWork] = UpgradeController.HeroicWorkAttitude,
    };

    /// <summary>Whether reaching the highest strength has already been counted in this match.</summary>
    bool isMissionCheckedThisRound;

    static int OwnId => Multiplayer.Client.LocalPlayer.Actor;

    protected override void Activated()
    {
        // If the player reached a goal and then left the battle, the goal is announced when the treasure room closes.
        Hear(UiTreasureRoom.OnTreasureRoomClosed, CheckFinishMission);
        Hear(MainUIController.OnGameScreenChanged, ReplaceLostGoals);
        Hear(SwarmGroupController.OnNewSwarmGroupMoveOrder, (armyId, target) => Count(armyId, MissionType.Battle, MissionTarget.Move));
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(SwarmGroupController.OnShowHideGroup, HandleOnShowHideGroup);
        Hear(SwarmGroupController.OnSwarmGroupStrengthChanged, HandleOnSwarmGroupStrengthChanged);
        Hear(ActiveSkill.OnSkillUsed, HandleOnSkillUsed);
        Hear(ActiveSkillRangeAttack.OnRangeAttackInitialized, (armyId, _, _) => Count(armyId, MissionType.Battle, MissionTarget.RangeInit));
        Hear(SwarmsController.OnPlayerSwarmHitCritical, _ => CheckMission(MissionType.Battle, MissionTarget.CriticalHit, 1));
        Hear(ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
        Hear(PowerUpManager.OnPowerUpUsed, HandleOnPowerUpUsed);
        Hear(BuffController.OnPotionBuffUsed, _ => CheckMission(MissionType.Potion, MissionTarget.RespawnWithPotion, 1));
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, _ => isMissionCheckedThisRound = false);
        Hear(LeaderboardController.OnRoundFinished, CheckUsedHeroAndUpgrades);
        Hear(GUIController.OnGamePanelOpenClose, HandleOnGamePanelOpenClose);
        Hear(Rental.OnRented, () => CheckMission(MissionType.Forge, MissionTarget.RentASkill, 1));
    }

    void Count(int armyId, MissionType type, MissionTarget target)
    {
        if (armyId == OwnId)
            CheckMission(type, target, 1);
    }

    void HandleOnSkillUsed(int armyId, ActiveSkillType skill)
    {
        if (SkillKind.Of(skill)?.Goal is { } goal)
            Count(armyId, MissionType.Battle, goal);
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        // Quests count the fall of any army but the player's own. In the tutorial, the player has to beat the army.
        if (victimId != OwnId && (killerId == OwnId || currentMission is not { MissionMode: MissionMode.Tutorial }))
            CheckMission(MissionType.Battle, MissionTarget.Army, 1);
    }

    void HandleOnShowHideGroup(int armyId, bool isMine, bool isPlayer, bool isHidden)
    {
        if (isHidden)
            Count(armyId, MissionType.MapProp, MissionTarget.Tree);
    }

    void HandleOnSwarmGroupStrengthChanged(int strength, int armyId, bool isMine, bool isPlayer)
    {
        if (strength < HighestStrength || armyId != OwnId || isMissionCheckedThisRound)
            return;
        isMissionCheckedThisRound = true;
        CheckMission(MissionType.Battle, MissionTarget.ReachStrength10, 1);
    }

    void HandleOnObjectSuccessfulConquered(int conquerorId, ConquerObject.Type type, Vector3 position, int viewId)
    {
        if (Conquest.Of(type).Goal is { } goal)
            Count(conquerorId, MissionType.MapProp, goal);
    }

    void HandleOnPowerUpUsed(SwarmGroupController army, PowerUp.PowerUpType type, Vector3 place)
    {
        if (type == PowerUp.PowerUpType.BoidMagnet)
            Count(army.GetGroupID(), MissionType.PowerUp, MissionTarget.BoidMagnetUsage);
    }

    /// <summary>Shows the goal again when the panel that covered the battle has closed.</summary>
    void HandleOnGamePanelOpenClose(bool isOpen)
    {
        if (!isOpen && currentMission is { } mission && !mission.IsDone())
            OnMissionCreated.Raise(mission);
    }

    /// <summary>Called at the end of a match. Counts the match towards a goal that requires a certain hero or an upgrade from the forge.</summary>
    public void CheckUsedHeroAndUpgrades()
    {
        if (GameController.Instance is not { GameCanceled: true } && GetHeroTarget() is { } target)
            CheckMission(MissionType.Hero, target, 1);
        foreach (var (usage, upgrade) in ForgeTargets)
            if (BattlesWith(upgrade) > 0)
                CheckMission(MissionType.Forge, usage, 1);
    }

    static MissionTarget? GetHeroTarget() => (Hero.HeroIds?)Player.Instance?.CurrentNation?.GetCurrentHero()?.Id switch
    {
        Hero.HeroIds.Vikings_Nurgrim => MissionTarget.NugrimUsage,
        Hero.HeroIds.Vikings_Bjoern => MissionTarget.BjornUsage,
        Hero.HeroIds.Vikings_Mjolnar => MissionTarget.MjoelnarUsage,
        _ => null,
    };

    static int BattlesWith(int upgrade) => UpgradeController.Instance?.GetUpgradeByID(upgrade)?.BattlesLeft ?? 0;

    /// <summary>Whether the player can reach the goal. Some goals need a certain hero, or an upgrade that lasts for enough battles.</summary>
    /// <param name="missing">How many more times the player must do what the goal asks for.</param>
    static bool IsInReach(Mission mission, int missing) => mission.MissionTarget switch
    {
        MissionTarget.NugrimUsage or MissionTarget.KillWithNurgrimHeroSkill => Has(Hero.HeroIds.Vikings_Nurgrim),
        MissionTarget.BjornUsage or MissionTarget.DefendWithBjornHeroSkill => Has(Hero.HeroIds.Vikings_Bjoern),
        MissionTarget.MjoelnarUsage or MissionTarget.KillWithMjolnarHeroSkill => Has(Hero.HeroIds.Vikings_Mjolnar),
        MissionTarget.KillWithPoisonCloud => Has(Hero.HeroIds.Vikings_Voodoo),
        MissionTarget.RentASkill => Rental.IsAnythingLeft,
        _ => !ForgeTargets.TryGetValue(mission.MissionTarget, out var upgrade) || BattlesWith(upgrade) >= missing,
    };

    /// <summary>Whether this hero can lead the army. Owning a hero isn't enough, because heroes are only unlocked at a certain level.</summary>
    static bool Has(Hero.HeroIds hero) =>
        HeroSkillController.IsHeroLogicUnlocked() && Player.Instance?.GetNationHeroByID((int)hero) is { Ownership: Ownership.Owning };
}
