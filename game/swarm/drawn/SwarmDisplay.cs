using ChangeType = Skirmora.SwarmLogic.SwarmStrength.SwarmStrengthChangeType;

namespace Skirmora.SwarmLogic;

/// <summary>
/// Everything that the player sees of a swarm: its units, the marker on the ground and the label above. Nothing is drawn while the swarm is outside the
/// camera's view.
/// </summary>
/// <param name="root">Holds all visible objects.</param>
/// <param name="effects">Holds the effects of skills.</param>
/// <param name="overhead">Holds the label.</param>
public sealed class SwarmDisplay(SceneObject root, SceneObject soldiers, SceneObject effects, SwarmBottom marker, SceneObject overhead, SwarmLabel label) : Component
{
    /// <summary>
    /// The name of the tweens that fade swarms in when they leave the trees. All swarms use the same name, so when one leaves the battlefield, all
    /// of them finish fading in at once.
    /// </summary>
    const string FadeIn = "fadeIn";

    const float FadeTime = 0.75f;

    /// <summary>How far soldiers and labels can extend beyond the swarm's radius.</summary>
    const float ViewMargin = 6;

    /// <summary>The label's height above the ground. It is high enough not to cover a hero at the swarm's top edge.</summary>
    const float HeroHeight = 5.5f;

    /// <summary>For this many seconds after a loss, a higher level isn't celebrated.</summary>
    const float MourningTime = 8;

    IDrawnSwarm swarm = null!;
    double mournsUntil;

    /// <summary>The swarm's opacity, from 0 to 1.</summary>
    float alpha = 1;
    Tween fading;

    Action CelebrateSoon => field ??= Celebrate;

    public Troop Troop { get; private set; } = null!;

    /// <summary>The effects of the swarm's skills.</summary>
    public SwarmFX FX { get; private set; } = null!;

    /// <summary>Whether the swarm is in the camera's view. Its soldiers are only drawn then.</summary>
    public bool IsInView { get => root.IsActiveSelf; private set => root.IsActiveSelf = value; }

    /// <summary>How far beside the swarm's position it is drawn.</summary>
    public Vector3 Offset { get => root.LocalPosition; set => root.LocalPosition = value; }

    /// <summary>The centre of the circle under the swarm.</summary>
    public Vector3 MarkerPosition => marker.Object.Position;

    /// <summary>Whether the swarm's label is visible.</summary>
    public bool HasLabelInView => IsInView && label.IsSeen;

    protected override void Created()
    {
        swarm = Object.Get<IDrawnSwarm>()!;
        (Troop, FX) = (new(swarm, soldiers), new(swarm, effects));
    }

    protected override void Destroyed() => Troop.Release();

    /// <summary>Updates everything visible. Called in every physics step.</summary>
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

    /// <summary>Hides the swarm when it leaves the battlefield.</summary>
    public void End()
    {
        Tweens.Complete(FadeIn);
        Vanish();
    }

    /// <summary>Shows this new swarm after a split, with half of the old swarm's visible soldiers.</summary>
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

    /// <summary>Updates the army's colour on the marker and the swarm's strength on the badge.</summary>
    public void ShowArmy()
    {
        if (!IsInView)
            return;
        marker.SetSwarmBottomColor(swarm.ArmyColor, swarm.IsOwnPlayerSwarm);
        marker.SetBottomSprite(swarm.CanSplit);
        label.Strength.SetSwarmStrength(swarm.BoidCount, ChangeType.None);
    }

    /// <summary>Adjusts marker, label and soldiers to the swarm's radius.</summary>
    public void ShowSize()
    {
        if (IsInView)
            marker.SetSwarmBottomSprite(swarm.GetRadius(), isSplitting: swarm.CurrentSwarmState == SwarmController.SwarmState.Split);
        Troop.Spread();
        overhead.LocalPosition = new(0, HeroHeight, Troop.Radius);
        label.FitTo(Troop.Radius);
    }

    /// <summary>Shows the new number of soldiers, and any change of level.</summary>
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

    /// <summary>Celebrates a new level: rays burst from the badge, and the soldiers leap.</summary>
    void Celebrate()
    {
        label.Celebrate();
        Troop.Swell();
    }

    /// <summary>Cancels the celebration of a new level, after a merge or a loss.</summary>
    public void DontCelebrate() => Cancel(CelebrateSoon);

    /// <summary>Called after a loss. Hides the number of soldiers gained before, and prevents a celebration if the level is soon regained.</summary>
    public void Mourn()
    {
        mournsUntil = Time.Now + MourningTime;
        DontCelebrate();
        label.Gain.Forget();
    }

    /// <summary>Allows celebrations again. Called when the swarm enters the battlefield.</summary>
    public void ForgetLosses() => mournsUntil = 0;

    /// <summary>Shows on the marker how the swarm is protected.</summary>
    public void ShowState(SwarmController.SubSwarmState state) => marker.SetSubSwarmState(state);

    /// <summary>Shows the owner's name.</summary>
    public void ShowName(string name) => label.PlayerName.SetPlayerName(name);

    /// <summary>Shows or hides name, strength and count.</summary>
    public void ShowLabel(bool isShown) => label.IsActiveSelf = isShown;

    /// <summary>Points out to the player that this swarm is theirs.</summary>
    public void Introduce() => label.Introduce();

    /// <summary>Shows the player how many free soldiers are joining.</summary>
    /// <param name="count">0 if the swarm is full.</param>
    public void ShowGain(int count) => label.Gain.Add(count, maySplit: swarm.MaySplit);

    /// <summary>Shows the player how many soldiers were lost in a merge because the swarm was full.</summary>
    public void ShowMissed(int count) => label.Gain.Miss(count, maySplit: swarm.MaySplit);

    /// <summary>Fades the swarm out among trees, or in again.</summary>
    public void ShowCover()
    {
        if (IsInView)
            Fade(alpha).Named(swarm.IsHiddenInTrees ? "fadeOut" : FadeIn);
    }

    /// <summary>Fades the swarm out if trees hide it, otherwise in.</summary>
    Tween Fade(float from)
    {
        fading.Stop();
        return fading = Object.Tween(this, from, swarm.IsHiddenInTrees ? 0 : 1, FadeTime, static (display, alpha) => display.SetAlpha(alpha)).Eased(Ease.OutQuint);
    }

    /// <summary>Shows the swarm at once, even if it was hidden.</summary>
    public void Unveil()
    {
        fading.Stop();
        SetAlpha(1);
    }

    void SetAlpha(float value)
    {
        alpha = value;
        // Soldiers hardly fade, because the trees already cover them.
        Troop.Alpha = float.Lerp(0.8f, 1, value);
        marker.SetSwarmAlpha(float.Lerp(0.2f, 1, value));
        FX.Alpha = value;
        label.Alpha = swarm.IsOwnPlayerSwarm ? float.Lerp(0.75f, 1, value) : value;
    }
}
