namespace Skirmora.ConquerObjects;

/// <summary>A conquer object that is gone until it can be conquered anew.</summary>
/// <param name="model">What is seen of it.</param>
/// <param name="area">Where one has to stand.</param>
/// <param name="farewell">Seconds for which it is still seen after the conquest.</param>
public abstract class VanishingObject(SceneObject model, Volume area, float farewell) : ConquerObject
{
    /// <summary>It is there and can be conquered.</summary>
    protected bool IsThere { get; private set; } = true;

    protected override void ShowState()
    {
        var isThere = ConquerState != ConquerState.CoolDown;
        if (isThere == IsThere)
            return;
        area.IsEnabled = IsThere = isThere;
        Cancel(HideModel);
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

    /// <summary>For what isn't there yet when the battle begins.</summary>
    protected void BeginHidden()
    {
        BeginInCoolDown();
        area.IsEnabled = IsThere = false;
        HideModel();
    }
}
