namespace Skirmora.SwarmLogic;

// The army's public members, which pass calls on to its parts. Methods that begin with "Request" or "On" carry out what a peer has told all
// others; only RequestAddPotionBuff tells them something.
public sealed partial class SwarmGroupController
{
    // Swarms and soldiers.

    /// <summary>Whether the army has a swarm on the battlefield.</summary>
    public bool IsAlive() => swarms.Active.Count > 0;

    /// <summary>The swarms on the battlefield, in order of arrival.</summary>
    public List<SwarmController> GetSwarms() => swarms.Active;

    public int GetSwarmCount() => swarms.Active.Count;

    /// <inheritdoc cref="ArmySwarms.Made"/>
    public int SwarmsMade => swarms.Made;

    [Unused] public List<SwarmController> GetSwarmPool() => swarms.Pool;

    /// <summary>The swarm with this id; null if it isn't on the battlefield.</summary>
    public SwarmController? FindSwarm(int swarmID) => swarms.FindActive(swarmID);

    /// <summary>Whether there is a swarm in the pool, so that the army can split.</summary>
    public bool HasSpareSwarm => swarms.Pool.Count > 0;

    /// <summary>Brings a swarm from the pool onto the battlefield. Returns null if the pool is empty.</summary>
    public SwarmController? AddSwarm(UnitValues unitValues) => swarms.DeployNext(unitValues, hasHero: false);
    public void Forget(SwarmController swarm)
    {
        var wasAlive = IsAlive();
        swarms.Forget(swarm);
        // Players can't escape death by removing their last swarm.
        if (wasAlive && !IsAlive() && isPlayerGroup && !IsOwner() && shared.IsAlive && Multiplayer.Client.Room.IsMaster)
            Network.SendDestroyOnMerge(groupID, swarm.GetSwarmPosition(), HitByType.None, isLastManStandingRespawnKill: false);
        // Swarms that fall or merge go into the pool. So the room has refused the army, because former masters have filled it.
        if (IsMine() && !IsAlive() && !HasSpareSwarm && Multiplayer.Client.Room.IsJoined)
            GameController.Instance?.LeaveWithoutArmy();
    }

    /// <inheritdoc cref="ArmySwarms.Cheer"/>
    public Action Cheer => swarms.Cheer;

    /// <summary>The lowest strength level among the swarms; infinity if there are none.</summary>
    public float GetWeakestSwarmStrength() => swarms.GetWeakestStrength();

    /// <summary>The highest strength level among the swarms; minus infinity if there are none.</summary>
    public float GetStrongestSwarmStrength() => swarms.GetStrongestStrength();

    /// <summary>Recounts all soldiers.</summary>
    public void UpdateGroupBoidCount()
    {
        if (strength.Recount())
            sync.IsDue = true;
    }

    public int GetGroupBoidCount() => strength.BoidCount;

    /// <summary>The strength level of all soldiers together.</summary>
    public int GetGroupStrength() => strength.Level;

    public float GetWholeSwarmGroupRadius() => Balancing.Instance.SwarmRadius[strength.Level];

    /// <summary>Updates the colour and strength that each swarm displays.</summary>
    public void UpdateGroupSwarms() => swarms.Active.ForEach(static swarm => swarm.UpdateSwarmUI());

    /// <summary>Updates the units that accompany each swarm, such as dragons and catapults.</summary>
    public void ShowCompanions() => swarms.Active.ForEach(static swarm => swarm.CheckSpecialBoids());

    /// <summary>Hides or shows the labels above the swarms, even of those in the pool: a swarm may fall or return while labels are hidden.</summary>
    public void ShowHideSwarmUI(bool hide)
    {
        foreach (var swarm in swarms.Active)
            swarm.HideSwarmUI(hide);
        foreach (var spare in swarms.Pool)
            spare.HideSwarmUI(hide);
    }

    // Position and movement.

    /// <summary>The army's centre as it is drawn. Like the swarms, it moves smoothly between physics steps.</summary>
    public Vector3 GroupCenter => movement.Center.Position;

    /// <summary>The mean position of the swarms; zero if there are none.</summary>
    public Vector3 GetGroupCenter() => swarms.GetCenter();

    /// <summary>The centre of the army, or the place where its last swarm died.</summary>
    public Vector3 GetLastKnownPlace() => IsAlive() || swarms.Pool.Count == 0 ? GetGroupCenter() : swarms.Pool[^1].GetSwarmPosition();

    /// <summary>The point just behind the rearmost swarm, where the army drops bombs.</summary>
    public Vector3 GetBombDropPointBehindSwarms() => swarms.GetPlaceBehind();

    /// <summary>The direction of the first swarm.</summary>
    public Vector3 GetSwarmDirection() => IsAlive() ? swarms.Active[0].GetSwarmDirection() : Vector3.Zero;

    /// <summary>The mean speed of the swarms, in units per second.</summary>
    public float GetAverangeSwarmSpeed() => swarms.GetAverageSpeed();

    /// <summary>Whether the first swarm is standing still.</summary>
    public bool IsSwarmAtTarget() => !IsAlive() || swarms.Active[0].SwarmAtTarget;

    public bool IsWholeArmyHiddenInTrees() => swarms.AreAllHiddenInTrees();
    public void CheckShowHideSwarmGroupHidden() => OnShowHideGroup.Raise(groupID, IsOwner(), isPlayerGroup, IsWholeArmyHiddenInTrees());

    /// <summary>Orders the army towards a point, if this peer runs it.</summary>
    public void MoveToPoint(Vector3 tapPosition) => movement.OrderTo(tapPosition);
    public void RequestOnMoveToPoint(Vector3 targetPosition) => movement.MoveTo(targetPosition);
    public void SetCurrentTargetPosition(Vector3 targetPosition) => movement.Target = targetPosition;

    /// <summary>Gathers all swarms at a point, if this peer runs the army.</summary>
    public void MoveToSwarmCenter(Vector3 tapPosition) => movement.OrderStop(tapPosition);
    public void RequestOnStoppGroupMovement(Vector3 tapPosition) => movement.GatherAt(tapPosition);

    // Fights and merges.

    /// <summary>Tells all peers the result of a fight. Called on the winner's army.</summary>
    /// <param name="damageOverride">A fixed number of soldiers that the loser loses; -1 to use the swarms' strength.</param>
    public void SendFightSwarms(int swarmIDWinning, int swarmIDLosing, bool isSwarmStunned, int damageOverride, FightType fightType) =>
        Network.SendFightSwarms(swarmIDWinning, swarmIDLosing, isSwarmStunned, damageOverride, fightType);

    public void RequestFightSwarms(int swarmIDWinning, int swarmIDLosing, bool isSwarmStunned, int damageOverride, FightType fightType) =>
        FightOutcome.Apply(swarmIDWinning, swarmIDLosing, isSwarmStunned, damageOverride, fightType);

    /// <summary>Merges the second swarm into the first.</summary>
    public void FinishMergeSwarms(SwarmController swarm1, SwarmController swarm2) =>
        Network.SendMergeSwarms(swarm1.GetSwarmId(), swarm2.GetSwarmId());

    /// <summary>Tells all peers that an attack has hit one of the swarms. Only the master can.</summary>
    public void SendHitByAttack(int swarmId, int attackerSwarmGroupID, int boidDamage, HitByType hitByType) =>
        Network.SendHitByAttack(swarmId, attackerSwarmGroupID, boidDamage, hitByType);

    public void RequestHitByAttack(int swarmId, int attackerSwarmGroupID, int boidDamage, HitByType hitByType)
    {
        NoteAttacker(attackerSwarmGroupID);
        swarms.FindActive(swarmId)?.HitByRangeAttack(attackerSwarmGroupID, boidDamage, hitByType);
    }

    /// <summary>Remembers the last army that struck this one. Only that army can be its killer.</summary>
    public void NoteAttacker(int armyId) => death.Attacker = armyId;

    public void RequestMergeSwarms(int swarmID1, int swarmID2)
    {
        swarms.Merge(swarmID1, swarmID2);
        UpdateGroup(RequestType.Merge, true);
    }

    // Death and respawn.

    /// <summary>Whether the army had a swarm on the battlefield at this time or later, by the clock that all peers share.</summary>
    public bool HasLivedSince(double time) => IsAlive() || IsOwner() || death.LivedUntil >= time;

    /// <inheritdoc cref="ArmyDeath.LivesSince"/>
    public double LivesSince => death.LivesSince;

    /// <inheritdoc cref="ArmyDeath.SendTakeAway"/>
    public void DeactivateSwarm(SwarmController swarm, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill) =>
        death.SendTakeAway(swarm, isSwarmMerge, hitByType, isLastManStandingRespawnKill);

    public void RequestDeactivateSwarm(int swarmID, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill) =>
        death.TakeAway(swarmID, isSwarmMerge, hitByType, isLastManStandingRespawnKill);

    /// <summary>Respawns the army at the spawn point of its seat.</summary>
    /// <param name="forceRespawn">Whether to respawn even during the contest for the last man standing, and not just after it.</param>
    public void Respawn(bool isBot, bool forceRespawn)
    {
        if (forceRespawn)
            respawn.Order(isBot);
        else
            respawn.Want();
    }

    /// <inheritdoc cref="ArmyRespawn.MayReturn"/>
    public bool MayReturn => respawn.MayReturn;

    /// <summary>Seconds for which a swarm is invincible after it respawns.</summary>
    public int GetInvincibleTimeForRespawn() => respawn.InvincibleTime;

    // Synchronisation with the master.

    /// <summary>Whether this peer runs the army, or the army's state has reached it.</summary>
    public bool IsKnown => IsOwner() || sync.IsKnown;

    /// <summary>Recounts the army's soldiers. If this peer is the master, it can also send the result to the others.</summary>
    public void UpdateGroup(RequestType requestType, bool sendGroupPackage)
    {
        UpdateGroupBoidCount();
        UpdateGroupSwarms();
        if (sendGroupPackage)
            sync.Send(requestType);
    }

    /// <summary>Called on every peer when swarms of the army have split.</summary>
    public void FinishSplit()
    {
        sync.AwaitSplit();
        TellSplit();
    }

    /// <summary>Makes the master send the army's state after a split. All peers adopt it.</summary>
    public void TellSplit() => UpdateGroup(RequestType.Split, true);

    /// <summary>Makes the master send the army's state within half a second, in case it is different on other peers.</summary>
    public void TellSoon() => sync.IsDue = true;

    /// <inheritdoc cref="ArmySync.Lend"/>
    [Unused] public byte[] GetGroupPackage(RequestType requestType) => sync.Lend(requestType);

    /// <inheritdoc cref="ArmySync.SendFirst"/>
    public void RequestOnGroupUpdateForNewPlayer(int question) => sync.SendFirst(question);
    public void OnInitGroupUpdate(GroupPackage groupPackage, int question) => sync.TakeFirst(groupPackage, question);
    public void OnGroupUpdate(GroupPackage groupPackage) => sync.Take(groupPackage);

    // Skills, potions, power-ups and points.

    /// <summary>The army's state: golden goat, waiting for its terror goat, or aiming; otherwise Normal.</summary>
    public SwarmState GetCurrentSwarmState() =>
        IsGoldenGoat ? SwarmState.GoldenGoat : GroupTerrorGoat != null ? SwarmState.TerrorGoat : Aiming;

    /// <inheritdoc cref="ArmySkills.Aiming"/>
    public SwarmState Aiming { get => skills.Aiming; set => skills.Aiming = value; }

    /// <summary>Whether the army is the golden goat of a contest.</summary>
    public bool IsGoldenGoat { get => goldenGoat.IsOn; set => goldenGoat.Turn(value); }

    /// <inheritdoc cref="ArmyGoldenGoat.IsKnown"/>
    public bool KnowsOfGoldenGoat => goldenGoat.IsKnown;

    public ActiveSkill? GetActiveSkill(ActiveSkillType skillType) => skills.Find(skillType);
    public List<ActiveSkill> GetActiveSkills() => skills.All;
    public bool CanUseSkill(ActiveSkillType skillType) => skills.Find(skillType)?.CanUseSkill() == true;

    /// <summary>Uses a skill, if the army has it and it is ready.</summary>
    /// <param name="target">Where to aim the skill. If null, a skill that needs aiming starts or stops aiming instead.</param>
    public bool UseActiveSkill(ActiveSkillType skillType, Vector3? target = null) => skills.Find(skillType)?.UseSkill(target) == true;

    /// <summary>Gives the army another skill card during a battle.</summary>
    public void QuickEquipActiveSkill(int skillID) => skills.SendEquip(skillID);
    public void SendRemoveActiveSkill(ActiveSkillType skillType) => skills.SendRemove(skillType);

    /// <summary>Adjusts the skills when a contest begins or ends.</summary>
    [Unused] public void UpdateActiveSkills(LiveMissionType liveMissionType) => skills.Update(liveMissionType);
    public void StopAiming() => skills.SendStopAiming();

    /// <summary>Slows down the swarms that were hit by the shock wave of the army's split.</summary>
    public void SendSwarmsToStun(int[] swarmIds) => skills.SendSwarmsToStun(swarmIds);

    /// <summary>Sets the factor by which a card makes the army faster; 1 for none.</summary>
    public void SetSpeedOfCard(float factor) => factors.SetSpeedOfCard(factor);

    /// <summary>Whether the army is splitting.</summary>
    public bool IsSplitActive { get => skills.IsSplitActive; set => skills.IsSplitActive = value; }

    /// <summary>The card of the hero's skill.</summary>
    public ActiveSkillData? HeroSkillData => skills.Hero?.GetActiveSkillData();

    /// <summary>The hero's skill; null if there is no hero.</summary>
    public ActiveSkill? HeroSkill => skills.Hero;
    public bool CanUseHeroSkill() => skills.Hero?.CanUseSkill() == true;

    /// <inheritdoc cref="UseActiveSkill"/>
    public bool UseHeroSkill(Vector3? target = null) => skills.Hero?.UseSkill(target) == true;

    /// <summary>Gives the army a different hero, on every peer.</summary>
    public void LeadBy(ActiveSkillData card)
    {
        HeroId = (int)card.SkillType;
        skills.BeginHero(HeroId, card.Id);
        swarms.Active.ForEach(static swarm => swarm.Troop.ShowHero());
    }

    /// <summary>The army's running terror goat.</summary>
    public TerrorGoat? GroupTerrorGoat => skills.Goat;
    public void BeginGoat(TerrorGoat goat) => skills.BeginGoat(goat);
    public void EndGoat(TerrorGoat goat) => skills.EndGoat(goat);

    /// <inheritdoc cref="ArmySkills.IsBusy"/>
    public bool IsBusy => skills.IsBusy;

    /// <summary>For quests: the effect of the hero's skill that the army has just used; None once it is over.</summary>
    public Enums.EffectType CurrentActiveHeroEffectType { get => skills.HeroEffect; set => skills.HeroEffect = value; }

    /// <summary>The id of the potion that the army has drunk; 0 for none.</summary>
    public int ActiveBuffId => potion.Id;

    /// <inheritdoc cref="ArmyPotion.Number"/>
    public int PotionNumber => potion.Number;

    /// <summary>The colour of the bubbles around an army that has drunk a potion.</summary>
    public Color? PotionColor => potion.Color;

    /// <inheritdoc cref="ArmyFactors.GetPotionChanges"/>
    public IEnumerable<(BuffEffect.BuffEffectType Type, float Change)> GetPotionChanges() => factors.GetPotionChanges();
    public bool CanDrink(Buff buff) => potion.CanDrink(buff);
    public bool IsPotionAtWork(BuffEffect.BuffEffectType effect) => potion.IsAtWork(effect);

    /// <inheritdoc cref="ArmyPotion.GetWait"/>
    public float GetPotionWait(BuffEffect.BuffEffectType effect) => potion.GetWait(effect);

    public void AddPotionBuff(int buffId, int number)
    {
        sync.NoteAct();
        potion.Drink(buffId, number);
    }

    /// <summary>Makes the army drink a potion, on every peer.</summary>
    public void RequestAddPotionBuff(int activeBuffByPotionId) => Network.SendAddPotionBuff(activeBuffByPotionId);

    /// <summary>The army's power-ups from shrines and potions.</summary>
    public PowerUpManager CurrentPowerUpManager { get; }

    /// <summary>Uses the army's power-up, if it has one and this peer runs the army.</summary>
    public void SendUsePowerUp()
    {
        if (!CurrentPowerUpManager.HasPowerUp)
            return;
        var number = CurrentPowerUpManager.Number;
        if (CurrentPowerUpManager.CurrentPowerUpType == PowerUpType.Bomb)
            DropBomb();
        // Peers that refuse the bomb must also know that the power-up has been used.
        Network.SendPowerUpUsed(number);
        if (!isPlayerGroup)
            AiVision.SetAiActionCooldown(AiVision.AiAction.PowerUp, 1);
    }

    public void UsePowerUp(int number)
    {
        sync.NoteAct();
        CurrentPowerUpManager.UsePowerUp(number);
    }

    /// <summary>Drops a bomb behind the army.</summary>
    public void DropBomb() => StartDropBomb(GetBombDropPointBehindSwarms());

    public void StartDropBomb(Vector3 place)
    {
        var tuning = Balancing.Instance;
        UnitCreator.Instance?.CreateBombImpactZone(
            place, tuning.PowerUpBombDamage, tuning.PowerUpBombDamageImpactRadius, tuning.PowerUpBombTimeTillArmed, groupID);
    }

    /// <inheritdoc cref="ArmyEmoji.Send"/>
    public void SendEmojiReaction(int emojiId, bool isInViewportEmoji) => emoji.Send(emojiId, isInViewportEmoji);

    /// <summary>The factors that apply now.</summary>
    public ArmyUpgradeEffect SwarmUpgrades { get => factors.Current; set => factors.Current = value; }
    public ArmyUpgradeEffect GetSwarmUpgrades() => factors.Current;

    /// <summary>Gives the army points for soldiers that one of its swarms has won.</summary>
    public void UpdateSwarmScore(int scoreToAdd, PointIncreaseSource source) => Points.AddSoldiers(scoreToAdd, source);

    // The bot that leads the army.

    /// <summary>How well the army's bot plays.</summary>
    public AiStrength AiStrength => bot.Strength;

    /// <inheritdoc cref="ArmyBot.UsualStrength"/>
    public AiStrength UsualAiStrength => bot.UsualStrength;

    /// <summary>Changes how well the army's bot plays.</summary>
    public void UpdateBotDifficulty(AiStrength aiStrength) => bot.ChangeStrength(aiStrength);
    public void SetBotAiReferences(SceneObject botAiGo, SwarmGroupAIController aiController) => bot.SetReferences(botAiGo, aiController);

    /// <summary>Puts a bot in charge of the army, or stops it.</summary>
    public void SetAI(bool isAIEnabled)
    {
        if (isAIEnabled)
            bot.TakeOver(isInPlaceOfPlayer: true);
        else
            AiVision.DisableAi();
    }

    public void ReportSwarmFightResult(SwarmController swarm, int oldCount, int newCount) => bot.HearOfFight(oldCount, newCount);
    public void ReportObstacleCollision(SwarmController swarm, Obstacle obstacle) => bot.HearOfObstacle(swarm, obstacle);
    public void HandleBorderCollision(Vector3 borderNormal) => OnBorderCollisionDetected.Raise(borderNormal);
    public void HandleRangeAttackZoneEntered(Circle zone) => OnEnteredRangeAttackZone.Raise(zone);
}
