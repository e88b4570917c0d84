namespace Skirmora;

// How a bot uses power-ups.
public static partial class AiTasks
{
    public static AiTask HasPowerUp() => If(bot => bot.Army.CurrentPowerUpManager.HasPowerUp);

    public static AiTask ArePowerUpsAllowed() => If(bot => bot.Army.CurrentPowerUpManager.AreAllowed);

    /// <summary>Whether the army has been holding its power-up for this many seconds.</summary>
    public static AiTask HasPowerUpLongerThen(float duration = 20) => If(bot => bot.Army.CurrentPowerUpManager.GetTimeSincePowerUpConquer() > duration);

    public static AiTask HasSpecificPowerUp(PowerUpType requiredPowerUp) =>
        If(bot => bot.Army.CurrentPowerUpManager.CurrentPowerUpType == requiredPowerUp);

    /// <summary>Whether a power star is protecting the army.</summary>
    public static AiTask IsPowerUpActive() => If(bot => bot.Army.CurrentPowerUpManager.IsPowerUpActive);

    public static AiTask ActionUsePowerUp() => If(bot =>
    {
        if (!bot.Army.CurrentPowerUpManager.HasPowerUp || bot.Army.CurrentPowerUpManager.IsPowerUpActive)
            return false;
        bot.Army.SendUsePowerUp();
        return true;
    });
}
