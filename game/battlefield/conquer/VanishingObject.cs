namespace Skirmora.ConquerObjects;

/// <summary>A conquer object that is gone until it can be conquered anew.</summary>
/// <param name="model">What is seen of it.</param>
/// <param name="full">As long as there is something to win.</param>
/// <param name="empty">For the moment after the conquest.</param>
/// <param name="area">Where one has to stand.</param>
/// <param name="farewell">Seconds for which it is still seen after the conquest.</param>
public abstract class VanishingObject(SceneObject model, string full, string empty, Volume area, float farewell) : ConquerObject
{
    readonly Picture full = Pictures.Find(full), empty = Pictures.Find(empty);

    /// <summary>It is there and can be conquered.</summary>
    protected bool IsThere { get; private set; } = true;

    protected override void ShowState()
    {
        var isThere = ConquerState != ConquerState.CoolDown;
        if (isThere == IsThere)
            return;
        area.IsEnabled = IsThere = isThere;
        Cancel(HideModel);
        model.Get<Sprite>()!.Picture = isThere ? full : empty;
        if (isThere)
            model.IsActiveSelf = true;
        else
            After(farewell, HideModel);
        OnAppearance(isThere);
    }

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
