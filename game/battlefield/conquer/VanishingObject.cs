namespace Skirmora.ConquerObjects;

/// <summary>A prize that disappears until it can be conquered again.</summary>
/// <param name="model">Its visible part.</param>
/// <param name="full">The picture while there is something to win.</param>
/// <param name="empty">The picture for the moment after the conquest.</param>
/// <param name="area">The area where an army has to stand.</param>
/// <param name="farewell">How many seconds it stays visible after the conquest.</param>
public abstract class VanishingObject(SceneObject model, string full, string empty, Volume area, float farewell) : ConquerObject
{
    const float SecondsToCrumble = 0.6f;

    static readonly Action<VanishingObject> Leave = static prize => prize.Crumble();

    readonly Picture full = Pictures.Find(full), empty = Pictures.Find(empty);
    readonly Sprite sprite = model.Get<Sprite>()!;

    /// <summary>Whether it is there and can be conquered.</summary>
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
        // The gleam disappears with the contents.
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

    /// <summary>Called when it has appeared or been conquered.</summary>
    protected virtual void OnAppearance(bool isThere)
    {
    }

    /// <summary>Makes it appear at once, if this peer is the master.</summary>
    public void Appear()
    {
        if (IsMaster && ConquerState == ConquerState.CoolDown)
            EndCoolDown();
    }

    /// <summary>Hides the prize at the start of a battle, until it appears.</summary>
    protected void BeginHidden()
    {
        BeginInCoolDown();
        area.IsEnabled = IsThere = false;
        HideModel();
    }
}
