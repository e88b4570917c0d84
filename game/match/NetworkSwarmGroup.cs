namespace Skirmora;

/// <summary>The front of one army towards its copies on the other peers.</summary>
public sealed class NetworkSwarmGroup
{
    /// <summary>What changed in an army, numbered as it travels.</summary>
    public enum RequestType : byte
    {
        MoveToPoint,
        StoppMovement,
        Split,
        Merge,
        Formation,
        Update,
        RangeAttack,
        Fight,
        Teleport,
    }
}
