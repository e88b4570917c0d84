namespace Skirmora.SwarmLogic;

/// <summary>The skills that the army has from its cards.</summary>
public sealed class ArmySkills(SwarmGroupController army)
{
    /// <summary>Seconds between the use that breaks a card and the removal of its skill, so that the skill can still take effect.</summary>
    const float LastDeed = 1;

    SharedObject shared = null!;

    /// <summary>All skills except the hero's, oldest first.</summary>
    public List<ActiveSkill> All { get; } = [];

    /// <summary>Removed skills. A new skill of the same type takes over the cool-down, so that swapping cards doesn't avoid it.</summary>
    readonly Dictionary<ActiveSkillType, ActiveSkill> gone = [];

    /// <summary>The hero's skill.</summary>
    public ActiveSkill? Hero { get; private set; }

    /// <summary>The attack that the army is aiming; Normal if none.</summary>
    public SwarmState Aiming { get; set; }

    /// <summary>The army's terror goat while it is running; otherwise null.</summary>
    public TerrorGoat? Goat { get => field.OrNone(); private set; }

    /// <summary>Whether the army can't take orders, because it is leaping or waiting for its goat.</summary>
    public bool IsBusy => Goat != null || Hero is ActiveHeroSkillTeleport { IsLeaping: true };

    public Enums.EffectType HeroEffect { get; set; }

    public bool IsSplitActive
    {
        get;
        set
        {
            if (field && !value)
                SwarmGroupController.OnGroupSplitEnded.Raise(army.GetGroupID());
            field = value;
        }
    }

    /// <summary>Receives the remote calls of all skills. The skills themselves can't, because they are added and removed during the battle.</summary>
    public void Receive(SharedObject shared)
    {
        this.shared = shared;
        shared.Receive<int>("RequestQuickEquipActiveSkill", From.Owner, Equip);
        shared.Receive<byte>("RemoveActiveSkill", From.Owner, HandleOnSkillRemoved);
        shared.Receive<int[]>("RequestOnSendSwarmsToStun", From.Master, SlowDown);
        foreach (var kind in SkillKind.All)
            kind.Receive?.Invoke(this);
    }

    /// <summary>Registers a remote call with which the army's owner uses or changes a skill.</summary>
    /// <param name="isUse">Whether the call uses the skill. If so, it is refused while the skill isn't ready.</param>
    public void Receive<T>(string name, Action<T> act, bool isUse = true) where T : ActiveSkill => shared.Receive(name, From.Owner, () =>
    {
        if (Find<T>(isUse) is { } skill)
            act(skill);
    });

    /// <inheritdoc cref="Receive{T}"/>
    public void Receive<T, A>(string name, Action<T, A> act, bool isUse = true) where T : ActiveSkill => shared.Receive<A>(name, From.Owner, value =>
    {
        if (Find<T>(isUse) is { } skill)
            act(skill, value);
    });

    /// <summary>
    /// Finds the skill for a remote call. If the call tries to use it when it isn't ready, returns null and makes the master send the army's state
    /// again.
    /// </summary>
    T? Find<T>(bool isUse) where T : ActiveSkill
    {
        // The player's own skills are only used on this machine. Otherwise, a hostile server could use up their cards.
        if (army.IsMine() && Multiplayer.Client.Room.IsHearing)
            return null;
        var skill = Hero as T ?? Find<T>();
        if (!isUse || skill is { IsTooEarly: false } && !army.KnowsOfGoldenGoat)
            return skill;
        army.AnswerSoon(army.TellSplit);
        return null;
    }

    /// <summary>Gives the army its first skill cards.</summary>
    public void Begin(int[] cardIds)
    {
        foreach (var id in cardIds)
            Equip(id);
        Update(CurrentContest);
    }

    static LiveMissionType CurrentContest => LiveMissionController.Instance?.GetCurrentLiveMissionType() ?? LiveMissionType.None;

    /// <summary>Removes a skill. If the current contest lends every army arrows, removed arrows are replaced.</summary>
    void HandleOnSkillRemoved(byte type)
    {
        Remove((ActiveSkillType)type);
        Update(CurrentContest);
    }

    T? Find<T>() where T : ActiveSkill => All.Find(static skill => skill is T) as T;

    public ActiveSkill? Find(ActiveSkillType type)
    {
        if (Hero?.Type == type)
            return Hero;
        for (var i = 0; i < All.Count; i++)
            if (All[i].Type == type)
                return All[i];
        return null;
    }

    /// <summary>Adds a card's skill, if there is a free slot and the army doesn't already have that skill.</summary>
    void Equip(int cardId)
    {
        if (SkillCardController.Instance?.GetSkillDataById(cardId) is not { Id: not 0 } card || !HasRoomFor(card.SkillType))
            return;
        // The army's own card replaces a lent one, which would be taken back after the contest.
        Remove(card.SkillType);
        Add(card);
    }

    bool HasRoomFor(ActiveSkillType type) =>
        Find(type)?.GetActiveSkillData().IsTemporaryAdded != false
        && All.Count(skill => !skill.GetActiveSkillData().IsTemporaryAdded) < Balancing.Instance.MaxActiveSkills;

    void Add(ActiveSkillData card)
    {
        var skill = card.Kind.Make(card);
        All.Add(skill);
        army.Object.Add(skill);
        if (gone.Remove(skill.Type, out var last))
            skill.Follow(last);
        skill.Begin();
        army.UpdateGroupSwarms();
        army.ShowCompanions();
    }

    /// <summary>Gives the army a new hero, with the skill of his card.</summary>
    public void BeginHero(int heroId, int cardId)
    {
        EndHero();
        if (SkillCardController.Instance?.GetHeroSkillDataById(cardId) is not { Id: not 0 } card || (int)card.SkillType != heroId)
            return;
        Hero = card.Kind.Make(card);
        army.Object.Add(Hero);
        Hero.Begin();
    }

    void EndHero()
    {
        Hero?.End();
        Hero?.Destroy();
        Hero = null;
    }

    /// <summary>Makes the army wait until its goat has exploded. Called on every peer.</summary>
    public void BeginGoat(TerrorGoat goat)
    {
        StopAiming();
        Goat = goat;
        HeroEffects.ShowHero(army);
    }

    public void EndGoat(TerrorGoat goat)
    {
        if (Goat == goat)
            Goat = null;
    }

    void Remove(ActiveSkillType type)
    {
        // Only cards are searched: the hero keeps his own skill.
        if (All.Find(skill => skill.Type == type) is not { } skill)
            return;
        All.Remove(skill);
        gone[type] = skill;
        skill.End();
        skill.Destroy();
        army.UpdateGroupSwarms();
        army.ShowCompanions();
    }

    /// <summary>Removes the skill of the player's broken card from the army, on every peer.</summary>
    public void HandleOnSkillCardBroken(ActiveSkillData card)
    {
        if (army.IsMine())
            army.After(LastDeed, () => Exchange(card.SkillType));
    }

    /// <summary>Removes a broken card's skill, then adds the skills of any selected cards that were waiting for a free slot.</summary>
    void Exchange(ActiveSkillType broken)
    {
        SendRemove(broken);
        foreach (var card in SkillCardController.Instance?.GetCurrentSelectedSkillCards() ?? [])
            if (card.Id != 0 && (card.SkillType == broken || Find(card.SkillType) == null))
                SendEquip(card.Id);
    }

    public void SendRemove(ActiveSkillType type) => shared.Call("RemoveActiveSkill", To.AllAndLater, (byte)type);

    public void SendEquip(int cardId) => shared.Call("RequestQuickEquipActiveSkill", To.AllAndLater, cardId);

    /// <summary>Lends the army arrows if this contest requires it, and takes them back afterwards.</summary>
    public void Update(LiveMissionType contest)
    {
        var (arrows, lendsArrows) = (Find(ActiveSkillType.RangeAttack), ContestRules.Of(contest).LendsArrows);
        // Stop the hero aiming. The player couldn't, because this contest hides the hero's button. Only the army's owner tells everybody, because the
        // others may still hear that the hero has begun to aim.
        if (lendsArrows && army.IsOwner() && Hero is AimedSkill { IsAiming: true } hero)
            hero.SendAim(false);
        if (lendsArrows && arrows == null)
        {
            if (SkillCardController.Instance?.GetActiveSkillData(ActiveSkillType.RangeAttack) is { } card)
                Add(card.Lend(stars: 3));
        }
        else if (!lendsArrows && arrows?.GetActiveSkillData().IsTemporaryAdded == true)
            Remove(ActiveSkillType.RangeAttack);
    }

    /// <summary>Stops the army aiming. Called on every peer.</summary>
    public void StopAiming()
    {
        Find<AimedSkill>()?.Aim(false);
        (Hero as AimedSkill)?.Aim(false);
    }

    /// <summary>Tells every peer to stop the army aiming.</summary>
    public void SendStopAiming()
    {
        if (Hero is AimedSkill { IsAiming: true } hero)
            hero.SendAim(false);
        if (Find<AimedSkill>() is { IsAiming: true } arrows)
            arrows.SendAim(false);
    }

    public void SendSwarmsToStun(int[] swarmIds) => shared.Call("RequestOnSendSwarmsToStun", To.All, swarmIds);

    static void SlowDown(int[] swarmIds)
    {
        foreach (var id in swarmIds)
            SwarmsController.Instance?.GetSwarmControllerOfSwarmId(id)?.SlowDown();
    }

    /// <summary>Called when an army has drunk the potion that ends cool-downs. Ends them if it was this army.</summary>
    public void HandleOnCooldownIsUsed(int groupId)
    {
        if (groupId != army.GetGroupID())
            return;
        EndWaits();
    }

    void EndWaits()
    {
        gone.Clear();
        All.ForEach(static skill => skill.StopCoolDown());
        Hero?.StopCoolDown();
    }

    /// <summary>Makes all skills ready again when the army respawns.</summary>
    public void Reset()
    {
        StopAiming();
        HeroEffect = Enums.EffectType.None;
        EndWaits();
    }
}
