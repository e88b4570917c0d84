namespace Skirmora.UI;

/// <summary>A column with the temporary effects on the player's army.</summary>
public sealed class UIBuffFeedback : Widget
{
    /// <summary>The icons of all effects so far. Each is hidden while its effect isn't active.</summary>
    readonly Dictionary<BuffEffectType, UIActiveBuff> buffs = [];

    protected override Element Compose() => new Grid { Columns = 1, Align = Spot.Bottom, Spacing = new(0, 10), Size = new(104, 330) };

    protected override void Created()
    {
        HearWhenOn(SwarmGroupController.OnPowerUpAdded, HandleOnPowerUpAdded);
        HearWhenOn(SwarmGroupController.OnPowerUpRemoved, HandleOnPowerUpRemoved);
    }

    protected override void Activated()
    {
        // Some effects may have started while this was hidden.
        foreach (var buff in PowerUpManager.Instance?.GetHelp() ?? [])
            HandleOnPowerUpAdded(buff);
    }

    protected override void Deactivated()
    {
        foreach (var buff in buffs.Values)
            buff.IsShown = false;
    }

    void HandleOnPowerUpAdded(TempBuff buff)
    {
        if (!buffs.TryGetValue(buff.Type, out var shown))
        {
            buffs.Add(buff.Type, shown = new() { IsShown = false });
            Element.Children.Add(shown);
        }
        if (!shown.IsShown)
            shown.Element.SiblingIndex = buffs.Count - 1;
        shown.IsShown = true;
        shown.ShowActiveBuff(buff);
    }

    void HandleOnPowerUpRemoved(BuffEffectType type) => buffs.GetValueOrDefault(type)?.IsShown = false;
}
