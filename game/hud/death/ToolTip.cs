namespace Skirmora.UI;

/// <summary>Advice for the next attempt: something that the player could use, or how to fight better.</summary>
public sealed class ToolTip : Element
{
    public enum ToolTipType
    {
        Skill = 1,
        Potion,
        Powerup,
        Hero,
    }

    const float IconSize = 76, Space = 12;

    /// <summary>The ids of the potions that are worth a tip.</summary>
    static readonly int[] PotionsWithTip = [4, 8, 20, 23, 26];

    readonly Image iconFrame = new("panel/slot") { Anchor = Spot.Left, Size = new(IconSize + 8), IsActiveSelf = false };
    readonly Image iconHint = new() { Anchor = Spot.Left, Place = new(4, 0), Size = new(IconSize), IsActiveSelf = false };
    readonly Label textHint = new() { Anchor = Spot.Right, Stretch = Vector2.One, FontSize = 27, Color = Tone.Ink, Wraps = true };

    LastBlow.Reason lastReason;
    bool wasAdvice;
    int lastTip;

    public ToolTip()
    {
        Size = new(410, 84);
        Children.Add(iconFrame);
        Children.Add(iconHint);
        Children.Add(textHint);
    }

    /// <summary>Shows how this defeat could have been avoided, or a tip about something useful.</summary>
    public void TriggerTooltip(LastBlow.Reason reason)
    {
        var isNews = reason != lastReason || !wasAdvice;
        lastReason = reason;
        // Tips about power-ups and potions are useless where these aren't available.
        var hasPowerUps = PowerUpController.Instance != null && PowerUpManager.Instance is not { AreAllowed: false };
        wasAdvice = reason != LastBlow.Reason.Unknown && (isNews || !hasPowerUps);
        if (wasAdvice)
        {
            Show(GetAdvice(reason), icon: null);
            return;
        }
        var type = Dice.Effects.Pick([ToolTipType.Skill, ToolTipType.Potion, ToolTipType.Powerup]);
        var (text, icon) = GetToolTipInfo(type);
        Show(text, icon, isFramed: type == ToolTipType.Skill);
    }

    string GetAdvice(LastBlow.Reason reason)
    {
        var tips = reason switch
        {
            LastBlow.Reason.Larger => 3,
            LastBlow.Reason.Behind or LastBlow.Reason.Equal => 2,
            _ => 1,
        };
        // Choose a different tip than last time.
        lastTip = 1 + (lastTip + Dice.Effects.Int(0, tips - 1)) % tips;
        return Texts.Get($"Tooltip.{reason}.{lastTip}");
    }

    /// <summary>A tip of this kind and its picture. If there is none of this kind, one of the next kind is used.</summary>
    public static (string Text, Picture? Icon) GetToolTipInfo(ToolTipType type) => type switch
    {
        ToolTipType.Skill => GetUpgradeTip() ?? GetPotionTip() ?? GetPowerUpTip(),
        ToolTipType.Potion => GetPotionTip() ?? GetPowerUpTip(),
        ToolTipType.Powerup => GetPowerUpTip(),
        _ => ("", null),
    };

    static (string, Picture?)? GetUpgradeTip() => UpgradeController.Instance?.GetRandomBuyableUpgrade() is { } upgrade
        ? (Texts.Get("Tooltip.Upgrade", Texts.Get(upgrade.Title)), upgrade.Picture)
        : null;

    /// <summary>A tip about a potion that the player lacks. Players who own no potions at all don't get such tips.</summary>
    static (string, Picture?)? GetPotionTip()
    {
        if (BuffController.Instance is not { } potions || potions.GetPlayerPotionInventoryList().Count == 0)
            return null;
        var others = potions.GetListOfBuffs().Where(buff => PotionsWithTip.Contains(buff.Id) && potions.GetAmountOfPotions(buff.EffectType) == 0).ToList();
        if (others.Count == 0)
            return null;
        var potion = Dice.Effects.Pick(others);
        return (Texts.Get($"Tooltip.Buff.{potion.Id}.Desc"), potion.Icon);
    }

    static (string, Picture?) GetPowerUpTip()
    {
        var powerUp = Dice.Effects.Pick(PowerUpKind.All);
        return (Texts.Get($"Tooltip.Powerup.{(int)powerUp.Type}.Desc"), Pictures.Find(powerUp.Sign));
    }

    void Show(string text, Picture? icon, bool isFramed = false)
    {
        textHint.Text = text;
        textHint.Size = new(icon == null ? 0 : -IconSize - 8 - Space, 0);
        iconHint.Picture = icon;
        iconHint.IsActiveSelf = icon != null;
        iconFrame.IsActiveSelf = isFramed;
    }
}
