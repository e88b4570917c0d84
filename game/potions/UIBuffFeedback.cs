namespace Skirmora.UI;

/// <summary>What helps the player's army at the moment, one above the other.</summary>
public sealed class UIBuffFeedback : Widget
{
    readonly Dictionary<BuffEffectType, UIActiveBuff> activeBuffs = [];

    protected override Element Compose() => new Grid { Columns = 1, Align = Spot.Bottom, Spacing = new(0, 10), Size = new(104, 330) };

    protected override void Activated()
    {
        Hear(SwarmGroupController.OnPowerUpAdded, HandleOnPowerUpAdded);
        Hear(SwarmGroupController.OnPowerUpRemoved, HandleOnPowerUpRemoved);
        // Who only looked away still has it.
        foreach (var buff in PowerUpManager.Instance?.GetHelp() ?? [])
            HandleOnPowerUpAdded(buff);
    }

    protected override void Deactivated()
    {
        foreach (var type in activeBuffs.Keys.ToArray())
            HandleOnPowerUpRemoved(type);
    }

    void HandleOnPowerUpAdded(TempBuff buff)
    {
        if (activeBuffs.TryGetValue(buff.Type, out var shown))
        {
            shown.UpdateActiveBuff(buff);
            return;
        }
        activeBuffs.Add(buff.Type, shown = new());
        Element.Children.Add(shown);
        shown.InitActiveBuff(buff);
    }

    void HandleOnPowerUpRemoved(BuffEffectType type)
    {
        if (activeBuffs.Remove(type, out var shown))
            shown.Object.Destroy();
    }
}
