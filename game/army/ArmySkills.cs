namespace Skirmora.SwarmLogic;

/// <summary>The skills that the army has from its cards.</summary>
public sealed class ArmySkills(SwarmGroupController army)
{
    /// <summary>A skill goes this many seconds after the use that broke its card: by then it has done its last deed.</summary>
    const float LastDeed = 1;

    SharedObject shared = null!;

    /// <summary>In the order in which the army got them.</summary>
    public List<ActiveSkill> All { get; } = [];

    /// <summary>
    /// Skills that are gone. They are kept because a player with two cards of a kind could otherwise use them in turn, without a pause.
    /// </summary>
    readonly Dictionary<ActiveSkillType, ActiveSkill> gone = [];

    /// <summary>What the army's hero can do.</summary>
    public ActiveSkill? Hero { get; private set; }

    /// <summary>Which attack the army and all its swarms are aiming; Normal while they aren't.</summary>
    public SwarmState Aiming { get; set; }

    /// <summary>The goat that runs for the army.</summary>
    public TerrorGoat? Goat { get => field.OrNone(); private set; }

    /// <summary>The army is away or waiting for its goat, so it takes no orders.</summary>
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

    /// <summary>Skills come and go, so what others say about them is received here.</summary>
    public void Receive(SharedObject shared)
    {
        this.shared = shared;
        shared.Receive<int>("RequestQuickEquipActiveSkill", From.Owner, Equip);
        shared.Receive<byte>("RemoveActiveSkill", From.Owner, HandleOnSkillRemoved);
        shared.Receive<int[]>("RequestOnSendSwarmsToStun", From.Master, SlowDown);
        foreach (var kind in SkillKind.All)
            kind.Receive?.Invoke(this);
    }

    /// <summary>Declares a remote call that the army's owner makes about a skill.</summary>
    /// <param name="isUse">The call uses the skill, and is refused while that isn't possible.</param>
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

    /// <summary>Players who could use a skill as often as they like would never lose. Those who are refused are told how things stand.</summary>
    T? Find<T>(bool isUse) where T : ActiveSkill
    {
        var skill = Hero as T ?? Find<T>();
        if (!isUse || skill is { IsTooEarly: false } && !army.KnowsOfGoldenGoat)
            return skill;
        army.AnswerSoon(army.TellSplit);
        return null;
    }

    /// <summary>The army comes with these cards.</summary>
    public void Begin(int[] cardIds)
    {
        foreach (var id in cardIds)
            Equip(id);
        Update(CurrentContest);
    }

    static LiveMissionType CurrentContest => LiveMissionController.Instance?.GetCurrentLiveMissionType() ?? LiveMissionType.None;

    /// <summary>An army that loses its arrows while everybody shoots is lent others for that time.</summary>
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

    /// <summary>No army has more skills than slots, or the same one twice.</summary>
    void Equip(int cardId)
    {
        if (SkillCardController.Instance?.GetSkillDataById(cardId) is not { Id: not 0 } card || !HasRoomFor(card.SkillType))
            return;
        // The army's own card replaces a lent one, which would go when its contest ends.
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

    /// <summary>A hero leads the army from now on, with what his card lets him do.</summary>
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

    /// <summary>The army waits until its goat has exploded. Called on every peer.</summary>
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
        // The hero keeps his own skill.
        if (All.Find(skill => skill.Type == type) is not { } skill)
            return;
        All.Remove(skill);
        gone[type] = skill;
        skill.End();
        skill.Destroy();
        army.UpdateGroupSwarms();
        army.ShowCompanions();
    }

    /// <summary>The player's card has broken: its skill goes, on every peer.</summary>
    public void HandleOnSkillCardBroken(ActiveSkillData card)
    {
        if (army.IsMine())
            army.After(LastDeed, () => Exchange(card.SkillType));
    }

    /// <summary>The skill of a broken card goes. Cards that the player has put into a slot since then had no room, and come now.</summary>
    void Exchange(ActiveSkillType broken)
    {
        SendRemove(broken);
        foreach (var card in SkillCardController.Instance?.GetCurrentSelectedSkillCards() ?? [])
            if (card.Id != 0 && (card.SkillType == broken || Find(card.SkillType) == null))
                SendEquip(card.Id);
    }

    public void SendRemove(ActiveSkillType type) => shared.Call("RemoveActiveSkill", To.AllAndLater, (byte)type);

    public void SendEquip(int cardId) => shared.Call("RequestQuickEquipActiveSkill", To.AllAndLater, cardId);

    /// <summary>A contest begins, or ends. In one of them everybody shoots.</summary>
    public void Update(LiveMissionType contest)
    {
        var (arrows, lendsArrows) = (Find(ActiveSkillType.RangeAttack), ContestRules.Of(contest).LendsArrows);
        // The hero's button goes, and with it the way to stop him aiming.
        if (lendsArrows)
            (Hero as AimedSkill)?.Aim(false);
        if (lendsArrows && arrows == null)
        {
            if (SkillCardController.Instance?.GetActiveSkillData(ActiveSkillType.RangeAttack) is { } card)
                Add(card.Lend(stars: 3));
        }
        else if (!lendsArrows && arrows?.GetActiveSkillData().IsTemporaryAdded == true)
            Remove(ActiveSkillType.RangeAttack);
    }

    /// <summary>Whatever happens to the army, it no longer aims. Called on every peer.</summary>
    public void StopAiming()
    {
        Find<AimedSkill>()?.Aim(false);
        (Hero as AimedSkill)?.Aim(false);
    }

    /// <summary>Tells everybody that the army no longer aims.</summary>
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

    /// <summary>A potion ends whatever wait the army has left.</summary>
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

    /// <summary>The army starts over, with all its skills ready.</summary>
    public void Reset()
    {
        StopAiming();
        HeroEffect = Enums.EffectType.None;
        EndWaits();
    }
}
