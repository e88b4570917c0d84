namespace Skirmora.SwarmLogic;

// Looks and sounds of a battle.
public sealed partial class Balancing
{
    // Camera sizes
    [PerLevel, Authored] public float[] DefaultZoom = []; // with one swarm
    [PerLevel, Authored] public float[] MaxZoom = []; // with several swarms
    [PerLevel, Authored] public float[] StandingZoomOut = []; // added while the army stands still

    // Camera movement
    public float LookForwardToSwarmDirection = 30;
    public float CameraInterpolationSpeed = 0.005f;
    [PerLevel] public List<float> MaxDistanceFromCenter = [20, 25, 30, 35, 40, 45, 50, 55, 60, 65]; // of a swarm from the army's centre
    public float GlobalActionFreezeCoolDown = 2; // how many seconds a freeze lasts

    // Arrows that point at armies out of view
    public float MaxIndiciatorDisplayDistance = 75;
    public bool HideIndicatorOfSmallerPlayers = true;
    public float IndicatorMinScale = 0.35f;
    public float IndicatorMaxScale = 1.5f;
    public float IndicatorArmySizeRelativDetectionScale = 2.5f; // how many times farther away the largest armies are shown

    // Sounds of armies
    public float ArmySoundCutoffDistance = 80;
    public float SplitWalkSoundPitch = 1.5f;
    public float MinTimeBetweenArmyResponseSounds = 2;
}
