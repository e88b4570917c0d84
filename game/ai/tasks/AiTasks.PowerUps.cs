namespace Skirmora;

// What a bot does with power-ups.
public static partial class AiTasks
{
    public static AiTask HasPowerUp() => If(bot => bot.Army.CurrentPowerUpManager.HasPowerUp);

    public static AiTask ArePowerUpsAllowed() => If(bot => bot.Army.CurrentPowerUpManager.AreAllowed);

    /// <summary>The army has kept what it holds for so many seconds.</summary>
    public static AiTask HasPowerUpLongerThen(float duration = 20) => If(bot => bot.Army.CurrentPowerUpManager.GetTimeSincePowerUpConquer() > duration);

    public static AiTask HasSpecificPowerUp(PowerUpType requiredPowerUp) =>
        If(bot => bot.Army.CurrentPowerUpManager.CurrentPowerUpType == requiredPowerUp);

    /// <summary>The army shines.</summary>
    public static AiTask IsPowerUpActive() => If(bot => bot.Army.CurrentPowerUpManager.IsPowerUpActive);

    public static AiTask ActionUsePowerUp() => If(bot =>
    {
        if (!bot.Army.CurrentPowerUpManager.HasPowerUp || bot.Army.CurrentPowerUpManager.IsPowerUpActive)
            return false;
        bot.Army.SendUsePowerUp();
        return true;
    });
}
