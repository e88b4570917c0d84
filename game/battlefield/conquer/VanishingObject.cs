namespace Skirmora.ConquerObjects;

/// <summary>A conquer object that is gone until it can be conquered anew.</summary>
/// <param name="model">What is seen of it.</param>
/// <param name="full">As long as there is something to win.</param>
/// <param name="empty">For the moment after the conquest.</param>
/// <param name="area">Where one has to stand.</param>
/// <param name="farewell">Seconds for which it is still seen after the conquest.</param>
public abstract class VanishingObject(SceneObject model, string full, string empty, Volume area, float farewell) : ConquerObject
{
    const float SecondsToCrumble = 0.6f;

    static readonly Action<VanishingObject> Leave = static prize => prize.Crumble();

    readonly Picture full = Pictures.Find(full), empty = Pictures.Find(empty);
    readonly Sprite sprite = model.Get<Sprite>()!;

    /// <summary>It is there and can be conquered.</summary>
    protected bool IsThere { get; private set; } = true;

    protected override void ShowState()
    {
        var isThere = ConquerState != ConquerState.CoolDown;
        if (isThere == IsThere)
            return;
        area.IsEnabled = IsThere = isThere;
        Cancel(Leave);
        model.StopTweens();
        (sprite.Picture, sprite.Dissolved) = (isThere ? full : empty, 0);
        // What shines on it goes with what it holds.
        foreach (var gleam in model.Children)
            gleam.IsActiveSelf = isThere;
        if (isThere)
            model.IsActiveSelf = true;
        else
            After(farewell, Leave);
        OnAppearance(isThere);
    }

    Action Hide => field ??= HideModel;

    void Crumble() => model.Tween(sprite, 0, 1, SecondsToCrumble, static (sprite, share) => sprite.Dissolved = share).OnEnd(Hide);

    void HideModel() => model.IsActiveSelf = false;

    /// <summary>It has come, or it was conquered.</summary>
    protected virtual void OnAppearance(bool isThere)
    {
    }

    /// <summary>Lets it come at once, where this peer is the master.</summary>
    public void Appear()
    {
        if (IsMaster && ConquerState == ConquerState.CoolDown)
            EndCoolDown();
    }

    /// <summary>For what isn't there yet when the battle begins.</summary>
    protected void BeginHidden()
    {
        BeginInCoolDown();
        area.IsEnabled = IsThere = false;
        HideModel();
    }
}
