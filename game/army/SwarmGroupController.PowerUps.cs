namespace Skirmora.SwarmLogic;

// The power-ups that the army has got from shrines.
public sealed partial class SwarmGroupController
{
    public PowerUpManager? CurrentPowerUpManager => null;

    public void SendUsePowerUp()
    {
    }
}
