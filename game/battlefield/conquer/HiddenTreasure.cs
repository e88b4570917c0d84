namespace Skirmora.ConquerObjects;

/// <summary>A treasure that only appears during the battle. While it is there, an indicator at the edge of the screen points to it.</summary>
public abstract class HiddenTreasure(
    SceneObject goTreasure, string full, string empty, Volume collider, float farewell, IndicatorPositionReporter indicatorPositionReporter)
    : VanishingObject(goTreasure, full, empty, collider, farewell)
{
    public override float TimeToConquer => Balancing.Instance.ConquerTimeTreasure;
    public override float TimeCoolDown => Balancing.Instance.CoolDownTreasure;

    protected override bool WaitsForCall => !MatchRules.Now.IsWholeRound;

    protected override void Created()
    {
        base.Created();
        indicatorPositionReporter.IsEnabled = false;
        BeginHidden();
        // If the treasure doesn't appear by itself, hide its marker, too. Players would only wonder what it is for.
        ShowMarker(!WaitsForCall);
    }

    protected override void OnAppearance(bool isThere)
    {
        indicatorPositionReporter.IsEnabled = isThere;
        ShowMarker(true);
    }

    void ShowMarker(bool isShown) => Object.GetInChildren<UIConquerObject>(includeInactive: true)?.Object.IsActiveSelf = isShown;
}
