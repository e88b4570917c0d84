using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>
/// The goat that a hero sends among the enemies. It runs around, turning about once a second and whenever it meets an obstacle, until it explodes.
/// The peer that runs its army steers it, and the master decides whom it hits.
/// </summary>
public sealed class TerrorGoat(Sprite sprite, Ring mark) : AttackZone, IStep, IFrame
{
    public const string Name = "TerrorGoat";

    /// <summary>Units per physics step.</summary>
    const float Speed = 1.4f;

    /// <summary>In seconds: the length of the explosion, the time before the goat can explode, and the time before its first turn.</summary>
    const float SecondsOfExplosion = 1, SafeTime = 1, FirstTurn = 2;

    /// <summary>
    /// How far outside its army's radius the goat can start, in units. The extra 20 units allow for an army that has already moved on this peer.
    /// </summary>
    const float LongestLead = ActiveHeroSkillTerrorGoat.Lead + 20;

    /// <summary>The longest distance, in units, that a copy jumps in one correction. Larger errors need several corrections.</summary>
    const float LongestCorrection = 30;

    /// <summary>Tolerance, in units, for positions that other peers send.</summary>
    const float Inexactness = 10;

    const float Width = 1.5f;

    /// <summary>How many units apart the goat and an enemy may be on the master's peer when its player sees them touch.</summary>
    const float Grazing = 1.5f;

    static readonly Figure Goat = Figure.Find("goat");

    Vector3 way, toldPlace;

    /// <summary>The length of the goat's path so far, in units, according to the positions that its owner has reported.</summary>
    float toldWay;
    float lifeTime;
    int contactDamage;
    double nextTurn;

    /// <summary>Raised on the owner's peer when a goat's run begins (true) or ends, with its army's id.</summary>
    public static Signal<TerrorGoat, int, bool> OnTerrorGoatStateChanged { get; } = new();

    /// <summary>Raised when a goat explodes, with its army's id and the place.</summary>
    public static Signal<int, Vector3> OnTerrorGoatBombExplosionStarted { get; } = new();

    /// <summary>The values that the goat is created with.</summary>
    /// <param name="LifeTime">Seconds until it explodes.</param>
    /// <param name="Damage">How many soldiers each swarm loses in the explosion.</param>
    public readonly record struct Record(Vector3 Direction, float LifeTime, int Damage, int ContactDamage, int ArmyId)
    {
        public ReadOnlySpan<Value> Write() => LendRow(Direction, LifeTime, Damage, ContactDamage, ArmyId);

        public static Record? Read(SharedObject made) =>
            made.Values is [var direction, var life, var damage, var contact, var army]
            && direction.TryGet(out Vector3 way) && life.TryGet(out float seconds) && damage.TryGet(out int soldiers)
            && contact.TryGet(out int trampled) && army.TryGet(out int armyId)
                ? new(way, seconds, soldiers, trampled, armyId)
                : null;
    }

    /// <summary>Whether a peer may create this goat: only near its own army, no stronger than its card allows, and after the last one has exploded.</summary>
    public static bool IsHonest(SharedObject made)
    {
        if (Record.Read(made) is not { } goat || made.Attacker(goat.ArmyId) is not { GroupTerrorGoat: null or { IsExploded: true } } army
            || army.HeroSkill is not ActiveHeroSkillTerrorGoat { IsTooEarly: false } skill)
            return false;
        var honest = skill.GetGoat(goat.Direction);
        return goat.LifeTime > 0 && goat.LifeTime <= honest.LifeTime && goat.Damage >= 0 && goat.Damage <= honest.Damage
            && goat.ContactDamage >= 0 && goat.ContactDamage <= honest.ContactDamage
            && goat.Direction.Length() is > 0.9f and < 1.1f && made.IsNear(army, army.GetWholeSwarmGroupRadius() + LongestLead);
    }

    public bool IsExploded { get; private set; }

    /// <summary>Whether the goat has run for long enough to explode.</summary>
    public bool CanExplode => !IsExploded && Age > SafeTime;

    /// <summary>Whether the goat would hit anybody if it exploded now.</summary>
    public bool IsAmongEnemies => HasVictims;

    public Vector3 GetDirection() => way;

    protected override void Created()
    {
        base.Created();
        Shared.Receive<Vector2, Vector2>("RequestSendOnTerrorGoatMove", From.Owner, Move);
        Shared.Receive<Vector2>("RequestSendOnTerrorGoatExplode", From.Owner | From.Master, place =>
        {
            // A goat that has only just appeared can't explode yet, unless its army is dead.
            if (Age > SafeTime / 2 || Army?.IsAlive() != true)
                Explode(place);
        });
    }

    protected override void Begin()
    {
        if (Record.Read(Shared) is not { } goat)
            return;
        (way, lifeTime, Damage, contactDamage, ArmyId) = (goat.Direction with { Y = 0 }, goat.LifeTime, goat.Damage, goat.ContactDamage, goat.ArmyId);
        (toldPlace, nextTurn) = (Object.Position, Time.Now + FirstTurn);
        Object.Get<Volume>()!.Radius = Balancing.Instance.HeroTerrorGoatBombRadius;
        var color = Army?.GroupColor ?? Color.White;
        (mark.Radius, mark.Color, mark.Fill) = (Balancing.Instance.HeroTerrorGoatBombRadius, color, color.WithAlpha(0.15f));
        Army?.BeginGoat(this);
        // The other peers start the cool-down now, not when the goat explodes. Otherwise they might refuse the owner's next goat as too early.
        if (Army?.IsOwner() != true)
            Army?.HeroSkill?.CoolDown();
        if (Shared.IsMine)
            OnTerrorGoatStateChanged.Raise(this, ArmyId, true);
    }

    protected override void Activated() => Hear(LiveMissionController.OnLiveMissionStarted, HandleOnLiveMissionStarted);

    /// <summary>Makes the goat explode when the hunt for the golden goat begins, so that its army can stop waiting for it and take part.</summary>
    void HandleOnLiveMissionStarted(LiveMissionData contest)
    {
        if (ContestRules.Of(contest.LiveMissionType).HasGoldenGoat && Shared.IsMine && CanExplode)
            InitExplosion();
    }

    /// <summary>Called when the goat is gone. Lets its army move again, and starts the skill's cool-down unless the explosion already has.</summary>
    protected override void Deactivated()
    {
        if (!IsExploded)
            LetArmyRest();
        Army?.EndGoat(this);
        if (Shared.IsMine)
            OnTerrorGoatStateChanged.Raise(this, ArmyId, false);
    }

    void LetArmyRest()
    {
        if (Army?.IsOwner() == true)
            Army.HeroSkill?.CoolDown();
    }

    void IStep.Step()
    {
        if (IsExploded || lifeTime <= 0)
            return;
        var next = Object.Position + way * Speed;
        Object.Position = EnvironmentController.Instance?.KeepInField(next) ?? next;
        if (Shared.IsMine && Age >= lifeTime || IsMaster && Army?.IsAlive() != true)
            InitExplosion();
        // The goat's owner hasn't announced the explosion in time, and may be cut off.
        else if (Age > lifeTime + Multiplayer.Tolerance)
            Explode(Helpers.Vector3ToVector2(Object.Position));
        else if (Shared.IsMine)
            Steer(isOut: Object.Position != next);
    }

    void Steer(bool isOut)
    {
        if (isOut)
            Turn(-Object.Position);
        else if (FindObstacle() is { } obstacle)
            Turn(Object.Position - obstacle.GetPosition());
        else if (Time.Now >= nextTurn)
            Turn(Helpers.Vector2ToVector3(Dice.Rules.InCircle(1)));
    }

    /// <summary>The obstacle that the goat is running into, if any.</summary>
    Obstacle? FindObstacle()
    {
        var obstacles = EnvironmentController.Instance?.Obstacles ?? [];
        for (var i = 0; i < obstacles.Count; i++)
        {
            var toObstacle = obstacles[i].GetPosition() - Object.Position;
            if (toObstacle.Length() < obstacles[i].GetRadius() + Width && Vector3.Dot(way, toObstacle) > 0)
                return obstacles[i];
        }
        return null;
    }

    /// <summary>Turns the goat in roughly this direction, on every peer.</summary>
    void Turn(Vector3 direction)
    {
        var aside = Helpers.Vector2ToVector3(Dice.Rules.InCircle(0.6f));
        var next = (direction.Direction() + aside).Direction();
        if (next != Vector3.Zero)
            Shared.Call("RequestSendOnTerrorGoatMove", To.All, Helpers.Vector3ToVector2(Object.Position), Helpers.Vector3ToVector2(next));
    }

    void Move(Vector2 place, Vector2 direction)
    {
        if (!place.IsFinite() || !direction.IsFinite())
            return;
        Correct(place);
        way = Helpers.Vector2ToVector3(direction).Direction();
        nextTurn = Time.Now + Dice.Rules.Float(0.7f, 1.3f);
        if (!IsExploded && !Shared.IsMine)
            TrampleEnemiesAround();
    }

    /// <summary>Another player's goat turns where it ran into somebody. Here, they may never have touched.</summary>
    void TrampleEnemiesAround()
    {
        foreach (var enemy in FindEnemiesAround(Width + Grazing, Multiplayer.Client.Room.NewsAge))
            // It never turns where it meets the golden goat. No hit protects that one, so a hostile player could trample it again and again.
            if (!enemy.IsGoldenGoat)
                Hit(enemy, contactDamage, HitByType.TerrorGoat);
    }

    /// <summary>Moves the goat to the position that its owner reports, but no farther than it can have run since it was created.</summary>
    void Correct(Vector2 place)
    {
        var longestWay = Speed / Time.Step * Age + Inexactness;
        var told = Cut.Way(toldPlace, Helpers.Vector2ToVector3(place), Math.Max(0, longestWay - toldWay));
        toldWay += Vector3.Distance(toldPlace, told);
        toldPlace = told;
        Object.Position = Cut.Way(Object.Position, told, LongestCorrection);
    }

    protected override void Enter(SwarmController swarm)
    {
        if (swarm.GetGroupId() != ArmyId)
            base.Enter(swarm);
    }

    /// <summary>Does nothing: bombs in the area only go off when the goat explodes or runs into them.</summary>
    protected override void Touch(BombImpactZone bomb)
    {
    }

    /// <summary>Called when the goat runs into a swarm.</summary>
    public void RunInto(SwarmController swarm)
    {
        if (IsExploded || swarm.GetGroupId() == ArmyId)
            return;
        Hit(swarm, contactDamage, HitByType.TerrorGoat);
        if (Shared.IsMine && !swarm.IsGoldenGoat)
            Turn(Object.Position - swarm.GetSwarmPosition());
    }

    /// <summary>Makes the goat explode where it is, on every peer.</summary>
    public void InitExplosion()
    {
        if (!IsExploded)
            Shared.Call("RequestSendOnTerrorGoatExplode", To.All, Helpers.Vector3ToVector2(Object.Position));
    }

    void Explode(Vector2 place)
    {
        if (IsExploded || !place.IsFinite())
            return;
        Correct(place);
        IsExploded = true;
        LetArmyRest();
        foreach (var enemy in FindEnemiesAround(Balancing.Instance.HeroTerrorGoatBombRadius, Multiplayer.Client.Room.NewsAge))
            Hit(enemy, Damage, HitByType.TerrorGoatBomb);
        SetOffBombsAround(Balancing.Instance.HeroTerrorGoatBombRadius);
        OnTerrorGoatBombExplosionStarted.Raise(ArmyId, Object.Position);
        FXPool.Instance?.Play(PoolType.TerrorGoatExplosionFx, Object.Position, Balancing.Instance.HeroTerrorGoatBombRadius);
        sprite.IsEnabled = mark.IsEnabled = false;
        After(SecondsOfExplosion, End);
    }

    void IFrame.Frame()
    {
        var frames = Goat.Frames("run")[Figure.FacingOf(way)];
        sprite.Picture = frames[(int)(Time.Now * Figure.FramesPerSecond) % frames.Length];
    }
}
