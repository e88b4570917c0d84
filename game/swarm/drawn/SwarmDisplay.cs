using ChangeType = Skirmora.SwarmLogic.SwarmStrength.SwarmStrengthChangeType;

namespace Skirmora.SwarmLogic;

/// <summary>
/// All that the player sees of a swarm: its troop, the marker on the ground and the label above. Nothing is shown while it is out of the
/// camera's view.
/// </summary>
/// <param name="root">Holds all the others.</param>
/// <param name="effects">The place of what skills show.</param>
/// <param name="overhead">The place of the label.</param>
public sealed class SwarmDisplay(SceneObject root, SceneObject soldiers, SceneObject effects, SwarmBottom marker, SceneObject overhead, SwarmLabel label) : Component
{
    /// <summary>The name of the tweens that let swarms come out of the trees. All share it: one that dies ends the appearing of others.</summary>
    const string FadeIn = "fadeIn";

    const float FadeTime = 0.75f;

    /// <summary>How far soldiers and labels may reach beyond the swarm's radius.</summary>
    const float ViewMargin = 6;

    /// <summary>The label hangs above the hero, who may walk at the far edge.</summary>
    const float HeroHeight = 5.5f;

    /// <summary>Seconds after a loss in which the player has nothing to celebrate.</summary>
    const float MourningTime = 8;

    IDrawnSwarm swarm = null!;
    double mournsUntil;

    /// <summary>From 0, faded out, to 1.</summary>
    float alpha = 1;
    Tween fading;

    Action CelebrateSoon => field ??= Celebrate;

    public Troop Troop { get; private set; } = null!;

    /// <summary>What its skills show.</summary>
    public SwarmFX FX { get; private set; } = null!;

    /// <summary>In the camera's view. Only then its soldiers are drawn.</summary>
    public bool IsInView { get => root.IsActiveSelf; private set => root.IsActiveSelf = value; }

    /// <summary>The middle of the circle under the swarm.</summary>
    public Vector3 MarkerPosition => marker.Object.Position;

    /// <summary>Whether one can read how strong the swarm is.</summary>
    public bool HasLabelInView => IsInView && label.IsSeen;

    protected override void Created()
    {
        swarm = Object.Get<IDrawnSwarm>()!;
        (Troop, FX) = (new(swarm, soldiers), new(swarm, effects));
    }

    protected override void Destroyed() => Troop.Release();

    /// <summary>Keeps up with the swarm in a physics step.</summary>
    public void Follow()
    {
        var isInView = Visuals.Sees(swarm.GetSwarmPosition(), swarm.GetRadius() + ViewMargin);
        if (isInView && !IsInView)
            Appear();
        else if (!isInView && IsInView)
            Vanish();
        marker.SetSwarmBottomRotation(swarm.FacingAngle);
        Troop.Follow();
        if (IsInView)
            FX.Follow();
    }

    void Appear()
    {
        IsInView = true;
        ShowAll();
        Troop.Show();
        Fade(from: 0);
    }

    void Vanish()
    {
        FX.FreeAllFx();
        IsInView = false;
        Troop.Release();
    }

    /// <summary>The swarm leaves the battlefield.</summary>
    public void End()
    {
        Tweens.Complete(FadeIn);
        Vanish();
    }

    /// <summary>Takes half of what is seen of the swarm from which this one splits.</summary>
    public void StepOutOf(SwarmDisplay parent)
    {
        mournsUntil = parent.mournsUntil;
        if (!parent.IsInView)
            return;
        IsInView = true;
        ShowAll();
        Troop.StepOutOf(parent.Troop);
    }

    void ShowAll()
    {
        ShowArmy();
        FillBar();
        ShowSize();
    }

    /// <summary>Gives marker and badge the army's colour and the swarm's strength.</summary>
    public void ShowArmy()
    {
        if (!IsInView)
            return;
        marker.SetSwarmBottomColor(swarm.ArmyColor, swarm.IsOwnPlayerSwarm);
        marker.SetBottomSprite(swarm.CanSplit);
        label.Strength.SetSwarmStrength(swarm.BoidCount, ChangeType.None);
    }

    /// <summary>Fits marker, label and soldiers to the swarm's radius.</summary>
    public void ShowSize()
    {
        if (IsInView)
            marker.SetSwarmBottomSprite(swarm.GetRadius(), isSplitting: swarm.CurrentSwarmState == SwarmController.SwarmState.Split);
        Troop.Spread();
        overhead.LocalPosition = new(0, HeroHeight, Troop.Radius);
        label.FitTo(Troop.Radius);
    }

    /// <summary>Shows a new number of soldiers, and whether the swarm has reached another level with it.</summary>
    public void ShowCount(ChangeType change)
    {
        if (!IsInView)
            return;
        FillBar();
        var isRise = change == ChangeType.LevelUp;
        label.Strength.SetSwarmStrength(swarm.BoidCount, change, isRise ? Troop.TimeToVictory : 0);
        if (isRise && swarm.IsOwnPlayerSwarm && Time.Now >= mournsUntil)
            After(Troop.TimeToVictory + SwarmStrength.SwellTime, CelebrateSoon);
    }

    void FillBar()
    {
        var (limits, level) = (Balancing.Instance.MaxCollectableBoids, swarm.GetSwarmStrength());
        var first = level == 0 ? 0 : limits[level - 1];
        label.Count.SetBoidCount(swarm.BoidCount - first, limits[level] - first);
        label.Counter.SetCounterText(swarm.BoidCount);
    }

    /// <summary>Rays burst from the badge, and the soldiers leap.</summary>
    void Celebrate()
    {
        label.Celebrate();
        Troop.Swell();
    }

    /// <summary>The new level is none for the army.</summary>
    public void DontCelebrate() => Cancel(CelebrateSoon);

    /// <summary>What was gained before is old news, and a level that is regained soon is no reason to celebrate.</summary>
    public void Mourn()
    {
        mournsUntil = Time.Now + MourningTime;
        DontCelebrate();
        label.Gain.Forget();
    }

    /// <summary>The swarm begins anew.</summary>
    public void ForgetLosses() => mournsUntil = 0;

    /// <summary>Shows how well the swarm is protected.</summary>
    public void ShowState(SwarmController.SubSwarmState state) => marker.SetSubSwarmState(state);

    /// <summary>Names the owner.</summary>
    public void ShowName(string name) => label.PlayerName.SetPlayerName(name);

    /// <summary>Shows or hides name, strength and count.</summary>
    public void ShowLabel(bool isShown) => label.IsActiveSelf = isShown;

    /// <summary>Tells the player whose swarm this is.</summary>
    public void Introduce() => label.Introduce();

    /// <summary>Tells the player how many free soldiers join.</summary>
    /// <param name="count">0 if the swarm is as large as it can get.</param>
    public void ShowGain(int count) => label.Gain.Add(count, maySplit: swarm.MaySplit);

    /// <summary>Tells the player how many found no room when two swarms became one.</summary>
    public void ShowMissed(int count) => label.Gain.Miss(count, maySplit: swarm.MaySplit);

    /// <summary>Lets the swarm fade among trees, or come out of them.</summary>
    public void ShowCover()
    {
        if (IsInView)
            Fade(alpha).Named(swarm.IsHiddenInTrees ? "fadeOut" : FadeIn);
    }

    /// <summary>Lets the swarm be seen as well as the trees allow.</summary>
    Tween Fade(float from)
    {
        fading.Stop();
        return fading = Object.Tween(this, from, swarm.IsHiddenInTrees ? 0 : 1, FadeTime, static (display, alpha) => display.SetAlpha(alpha)).Eased(Ease.OutQuint);
    }

    /// <summary>Shows the swarm at once, wherever it hid before.</summary>
    public void Unveil()
    {
        fading.Stop();
        SetAlpha(1);
    }

    void SetAlpha(float value)
    {
        alpha = value;
        // The trees cover the soldiers well enough.
        Troop.Alpha = float.Lerp(0.8f, 1, value);
        marker.SetSwarmAlpha(float.Lerp(0.2f, 1, value));
        FX.Alpha = value;
        label.Alpha = swarm.IsOwnPlayerSwarm ? float.Lerp(0.75f, 1, value) : value;
    }
}
